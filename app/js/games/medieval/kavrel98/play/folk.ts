/*
 * Turns the table of townsfolk into people and keeps them on a daily timetable. The same hourly
 * plan serves both ends: it gives each person a starting place when the town is filled, and later
 * it is worked out again and compared with what that person is doing. People are matched back to
 * their table entry by role, so a role with no entry is left alone. Looks and belongings are drawn
 * from generators seeded by id, which makes them repeat for the same id.
 */
import { rng } from '../core.ts';
import { arm, kit as makeKit, person, sackFor } from '../flesh/body.ts';
import { town } from '../land/town.ts';
import type { World } from '../move/world.ts';
import { FOLK, type Folk, WORKPLACES } from '../tables/folk.ts';
import type { Act, Colour, Kit, PartName, Person, State } from '../types.ts';

export const folkOf = (p: Pick<Person, 'role'>): Folk | undefined => FOLK.find(({ key }) => key === p.role);

function kitOf({ fig, side = 'town', hair, hairColor, head, main, beard, pros, cut }: Folk, id: number): Kit {
  const look = makeKit(side, fig, rng(id * 131 + 17));
  // No two coats are dyed alike.
  const draw = rng(id * 53);
  // Each channel is scaled by 0.7 to 1.3 and capped at 1: 0.9 with a draw of 0.8 becomes 0.9 ×
  // 1.18 = 1.062, hence 1. A colour set in the table is used unchanged.
  const dye = main ?? (look.main.map((value) => Math.min(1, value * (0.7 + 0.6 * draw()))) as Colour);
  look.pros = { ...pros };
  for (const part of cut ?? []) look.cut = { ...look.cut, [part as PartName]: 'healed' };
  return Object.assign(look, {
    main: [...dye],
    ...(hair && { hair }),
    ...(hairColor && { hairColor: [...hairColor] }),
    ...(head !== undefined && { head }),
    ...(beard !== undefined && { beard }),
  });
}

/** What somebody does at an hour. */
export function planOf(folk: Folk, hour: number, W: World): Act {
  const { beds, keepers, houses, doors } = town(W.terrain);
  // The inn's first bed is the guest's.
  const own = beds.filter(({ building }) => building === folk.house).reverse();
  // Housemates take beds by their order in the table, sharing once beds run out: with three beds
  // the fourth gets the first one's. Without beds the divisor stays 1, the lookup gives undefined,
  // and the night falls through to the cases below.
  const bed = own[FOLK.filter(({ house }) => house === folk.house).indexOf(folk) % Math.max(1, own.length)];
  const door = doors[folk.house];
  const isNight = hour < 6 || hour >= 22;
  if (isNight && bed) return { kind: 'lie', post: [...bed.stand], face: bed.rot, bed: [bed.at[0], bed.y, bed.at[1]] };
  const keeper = keepers.find(({ shop }) => shop === folk.shop);
  if (keeper && (hour >= 7 || folk.shop === 'inn')) return { kind: 'stand', post: [...keeper.at], face: keeper.face };
  // Tested before work, so a drinker leaves at 18 while others work until 19; a shopkeeper has
  // already been sent to the counter.
  if (folk.drinks && hour >= 18) return atInn(folk, W);
  const place = folk.works ? WORKPLACES[folk.works] : undefined;
  if (place && hour >= 7 && hour < 19) {
    const others = FOLK.filter(({ works }) => works === folk.works).indexOf(folk);
    return {
      kind: 'work',
      post: [place[0] + others * 1.5, place[1] + (others % 2) * 0.8],
      face: place[2],
      ...(folk.job && { job: folk.job }),
    };
  }
  if (door)
    return { kind: 'stand', post: [...(hour < 8 || hour >= 19 ? door.inside : door.at)], face: door.face + Math.PI };
  const house = houses[folk.house];
  return { kind: 'stand', post: [...(house?.at ?? [884, 958])], face: 0 };
}

/**
 * Seats go by position here, found by identity, so the plan needs the table's own entry: a copy
 * would give index -1 and no seat to unpack.
 */
const guests = FOLK.filter(({ drinks }) => drinks);
function atInn(folk: Folk, W: World): Act {
  const inn = town(W.terrain).houses.koleso!;
  const seats = [
    [-5.6, 1.4],
    [-5, 3],
    [4.2, 1.4],
    [3.6, 3],
    [4.9, 1.4],
    [6.4, -0.4],
    [6.4, -2],
    [-6.2, 1.4],
    [4.9, 3],
    [-6.2, 3],
    [5.9, -0.4],
    [2.2, 0.6],
  ] as const;
  const [u, v] = seats[guests.indexOf(folk) % seats.length]!;
  const [s, c] = [Math.sin(inn.rot), Math.cos(inn.rot)];
  // Turns the seat's offset by the inn's rotation: at a quarter turn, [4.2, 1.4] becomes [-1.4,
  // 4.2] from the inn's centre.
  return {
    kind: 'stand',
    post: [inn.at[0] + u * c - v * s, inn.at[1] + u * s + v * c],
    face: inn.rot + (v > 1 ? 0 : Math.PI),
  };
}

export function townsfolk(W: World, from: number, hour: number): Person[] {
  return FOLK.map((folk, at) => {
    const id = from + at;
    const act = planOf(folk, hour, W);
    const [x, z] = act.post!;
    const one = person(id, kitOf(folk, id), x, z, act.face ?? 0, W, act);
    const side = folk.side ?? 'town';
    one.fight = {
      ...arm(side, id),
      weapon: folk.weapon ?? (side === 'town' ? null : arm(side, id).weapon),
      shield: false,
      exp: folk.key === 'trainer' ? 'master' : 'recruit',
    };
    return Object.assign(one, {
      team: side,
      role: folk.key,
      name: folk.name,
      sack: sackFor(side, rng(id * 31 + 7)),
      debt: 0,
      home: town(W.terrain).doors[folk.house]?.inside ?? [x, z],
    });
  });
}

/** Sends people to where they are at this hour; those whom nobody sees are there at once. */
export function routine(S: State, W: World, isSeen: (p: Person) => boolean): void {
  for (const p of S.people) {
    const folk = folkOf(p);
    if (!folk || p.squad || p.state) continue;
    const act = planOf(folk, S.hour, W);
    const hasMoved =
      !p.act?.post || !act.post || Math.hypot(p.act.post[0] - act.post[0], p.act.post[1] - act.post[1]) > 0.3;
    // Shifts of up to 0.3 with the same kind of act keep the old act, so a change of job or facing
    // alone is not taken over.
    if (!hasMoved && p.act?.kind === act.kind) continue;
    p.act = act;
    // Somebody in view gets only the new act and keeps position, so nobody vanishes before the
    // player's eyes.
    if (isSeen(p) || !act.post) continue;
    const [x, z] = act.post;
    p.mv.pos = [x, W.groundAt(x, z, W.terrain.meshHeightAt(x, z) + 0.7), z];
    p.mv.vel = [0, 0, 0];
    p.mv.yaw = act.face ?? p.mv.yaw;
    p.brain = undefined;
  }
}
