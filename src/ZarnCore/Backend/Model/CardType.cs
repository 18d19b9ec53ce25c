/*
 * Sorts cards by kind; Card falls back to Invalid when its id has no row.
 */
namespace ZarnCore.Backend.Model;

public enum CardType { Invalid, Hero, Spell, Ability, Room, Kingdom }
