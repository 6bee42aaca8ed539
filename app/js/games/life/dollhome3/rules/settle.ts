/*
 * Turns a built town into a running game whose people have a past. It goes through the family
 * table first, making a household and its members, then ties housemates to each other, then grown
 * neighbours, and last the pairs named by hand in TIES. Later passes write over the values that
 * earlier ones set, so their order decides which one stands. Names, not ids, join the tables to
 * the people: first names within a family, family key and first name across the town.
 */
import { FAMILIES, TIES } from '../tables/families.ts';
import { hashStr, Rng } from './core.ts';
import { Game, type GameOptions } from './game.ts';
import { randomSim } from './people.ts';
import { remember } from './saves.ts';
import type { Sim } from './sim.ts';

/** A town with its eighteen families, who know each other already. */
export function settle(options: GameOptions): Game {
  remember(options.town.world);
  const game = new Game(options);
  const byName = new Map<string, Sim>();
  for (const family of FAMILIES) {
    const lotId = game.town.homes.get(family.key) ?? -1;
    const hh = game.addHousehold(family.name, lotId, family.funds, family.key);
    const own = new Map<string, Sim>();
    for (const member of family.members) {
      // Seeded by family key and first name, so a member draws the same numbers wherever he stands
      // in the table. His parents must be listed before him, since `own` holds only those already
      // made.
      const rng = new Rng(hashStr(`${family.key}.${member.first}`));
      const parents = (member.parents ?? []).map((first) => own.get(first)!);
      const heir = parents[0] && {
        skin: parents[0].look.skin,
        eyes: (parents[1] ?? parents[0]).look.eyes,
        hairColor: parents[rng.int(0, parents.length - 1)]!.look.hairColor,
      };
      const sim = randomSim(rng, {
        gender: member.gender,
        age: member.age,
        first: member.first,
        last: family.name,
        traits: [...member.traits],
        ...(member.ltw && { ltw: member.ltw }),
        ...(heir && { base: heir }),
      });
      Object.assign(sim.look, member.look);
      if (member.wears) sim.look.outfits.everyday = { ...sim.look.outfits.everyday!, ...member.wears };
      game.addSim(sim, hh);
      sim.parents = parents.map(({ id }) => id);
      for (const [skill, lvl] of Object.entries(member.skills ?? {})) sim.skills[skill] = { lvl, xp: 0 };
      if (member.job) sim.job = { branch: '', perf: 20, inShift: false, startT: 0, doneDay: -1, ...member.job };
      if (member.age === 'elder') sim.flags.pension = 90;
      own.set(member.first, sim);
      byName.set(`${family.key}.${member.first}`, sim);
    }
    const all = [...own.values()];
    for (const one of all)
      for (const other of all) {
        if (one.id >= other.id) continue;
        const rel = game.bonds.of(one, other);
        Object.assign(rel, { met: true, v: 45 + (hashStr(one.first + other.first) % 40) });
        rel.flags.st_friend = true;
        rel.known = { [one.id]: [...other.traits], [other.id]: [...one.traits] };
      }
    const isPair = (a: Sim, b: Sim) =>
      family.pairs?.some(([one, other]) => [a.first, b.first].includes(one) && [a.first, b.first].includes(other));
    if (!family.isShared)
      for (const one of all)
        for (const other of all)
          if (one.id < other.id && !isPair(one, other)) game.bonds.of(one, other).flags.kin = true;
    for (const [one, other, kind] of family.pairs ?? []) {
      const { flags } = game.bonds.of(own.get(one)!, own.get(other)!);
      Object.assign(flags, { steady: true, romance: true, kissed: true, [kind]: true });
    }
  }
  // Whoever lives around the corner has been seen, and talked about.
  const grown = [...game.dollhome.values()].filter((sim) => sim.isGrown && game.hh(sim)?.key !== 'snegir');
  for (const one of grown)
    for (const other of grown) {
      const [a, b] = [game.homeLot(one), game.homeLot(other)];
      // The id test takes a pair once and leaves out oneself. Exactly 80 tiles still counts as
      // near: lots at (0, 0) and (48, 64) are 80 apart, so their people have met.
      if (one.id >= other.id || one.hh === other.hh || !a || !b || Math.hypot(a.x - b.x, a.y - b.y) > 80) continue;
      Object.assign(game.bonds.of(one, other), { met: true, v: (hashStr(one.last + other.first) % 26) - 4 });
    }
  for (const [one, other, v, flags = ''] of TIES) {
    const [a, b] = [byName.get(one), byName.get(other)];
    if (!a || !b) throw new Error(`nobody is called ${a ? other : one}`);
    const rel = game.bonds.of(a, b);
    Object.assign(rel, { met: true, v });
    for (const flag of flags.split(' ').filter(Boolean)) rel.flags[flag] = true;
    // Both thresholds are tested, so a tie of 70 earns both flags and one of 40 only the first. A
    // low value takes no flag away that housemates were given above.
    if (v >= 35) rel.flags.st_friend = true;
    if (v >= 65) rel.flags.st_good_friend = true;
  }
  return game;
}
