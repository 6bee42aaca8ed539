export interface Skill {
  /** Monsters and their missiles are quicker. */
  fast: boolean;
  /** Above 1, all ammunition found is doubled. */
  ammo: number;
  /** How much of the ammunition has been saved away: 0 for nothing, 2 for all that is marked as spare. */
  thrift: number;
  /** What the player takes of each hurt. */
  hurt: number;
  /** How many times as much first aid does. */
  aid: number;
  /** Corpses get up again. */
  respawn: boolean;
  /** One monster in so many is on leave; 0 for none. */
  leave: number;
}

const skill = (hurt: number, ammo: number, harder: Partial<Skill> = {}): Skill => ({
  fast: false,
  respawn: false,
  leave: 0,
  thrift: 0,
  aid: 1,
  hurt,
  ammo,
  ...harder,
});

export const SKILLS: readonly Skill[] = [
  skill(0.5, 2, { leave: 3 }),
  skill(0.75, 1, { leave: 5, thrift: 1 }),
  skill(1, 1, { thrift: 2 }),
  skill(1, 1, { thrift: 1 }), // So many more to shoot at that it is no easier.
  skill(0.5, 2, { fast: true, respawn: true, aid: 2 }), // Everything comes twice as often.
];
