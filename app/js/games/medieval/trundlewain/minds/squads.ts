/*
 * Sends groups against a place and leads them to their end. launchSquad spawns the members and
 * enters the squad in g.squads; stepSquads moves it through its states from march to raid to back
 * and strikes it off; marchOn turns the present state into steps for one member. Members are held
 * by id and the dead stay in the list, so living has to be asked who is left. sendRaids launches
 * squads of its own from time to time.
 */
import { ignite } from '../rules/fires.ts';
import type { Game } from '../rules/game.ts';
import { distance, remove, spawn, weaponOf } from '../rules/people.ts';
import type { Actor, Side, Squad } from '../rules/records.ts';
import { damageGate, startMelee } from '../rules/strike.ts';
import { moveTo, stand } from './steer.ts';
import { farWay, openNear } from './ways.ts';

/**
 * Taken in turn and begun again at the end: five elves are partisan, archer, partisan, elfguard,
 * partisan.
 */
const soldiers: Readonly<Record<Side, readonly string[]>> = {
  elf: ['partisan', 'archer', 'partisan', 'elfguard'],
  emp: ['guard', 'guard', 'guardxbow', 'knight'],
  evil: ['blackguard', 'recruit', 'veteran', 'evilxbow'],
};

export interface SquadOptions {
  from?: string;
  startAt?: readonly [number, number];
  tag?: string;
  burn?: boolean;
  life?: number;
  kind?: string;
  kinds?: readonly string[];
}

/**
 * The first table that knows the name wins, and an unknown name means the town.
 */
const pointOf = (g: Game, id: string) =>
  g.world.nodes[id] ?? g.world.spots[id] ?? g.world.places[id] ?? g.world.places.town!;

export function launchSquad(g: Game, fac: Side, target: string, n: number, opts: SquadOptions = {}): Squad | undefined {
  const { from = 'town', startAt, tag, burn = false, life = 300, kind = 'raid', kinds = soldiers[fac] } = opts;
  const start = startAt ?? ([pointOf(g, from).x, pointOf(g, from).z] as const);
  const place = g.world.places[target];
  // Checked before an id is drawn or anybody spawned, so a refused launch leaves nothing behind.
  if (!place || n < 1) return undefined;
  const id = g.nextId++;
  const members = Array.from({ length: n }, (_, at) => {
    // Rows of three, 1.8 apart: number 4 stands in the middle of the second row.
    const [x, z] = openNear(g.world, start[0] + (at % 3) * 1.8 - 1.8, start[1] + Math.floor(at / 3) * 1.8);
    const one = spawn(g, kinds[at % kinds.length]!, x, z, { ...(tag && { tags: [tag] }), ai: { squad: id } });
    one.drawn = true;
    return one.id;
  });
  const squad: Squad = {
    id,
    fac,
    target,
    members,
    leader: members[0]!,
    tag,
    state: 'march',
    kind,
    burn,
    life,
    n,
    path: farWay(g.world, start, [place.x, place.z]),
    idx: 0,
  };
  g.squads.push(squad);
  g.emit('raid', { target, fac, tag });
  return squad;
}

export const living = (g: Game, squad: Squad): Actor[] =>
  squad.members.map((id) => g.byId.get(id)).filter((a) => a && !a.dead) as Actor[];

/**
 * Both sides of the tie are undone, the list and the mark on the actor; otherwise he would still
 * be counted among the living of the squad.
 */
export function leaveSquad(g: Game, a: Actor): void {
  const squad = g.squads.find(({ id }) => id === a.ai.squad);
  if (squad) squad.members = squad.members.filter((id) => id !== a.id);
  a.ai.squad = undefined;
}

/** What a member does who fights nobody just now. */
export function marchOn(g: Game, a: Actor, squad: Squad): void {
  const place = g.world.places[squad.target]!;
  const leader = g.byId.get(squad.leader);
  // A shut gate comes before march and raid alike; once it is open or broken, storm answers false
  // and the usual steps follow.
  if (squad.kind === 'assault' && squad.state !== 'back' && storm(g, a, squad.target)) return;
  if (squad.state === 'back') {
    const [x, z] = squad.path[0]!;
    moveTo(g, a, x, z, { runs: true, near: 4 });
    return;
  }
  if (squad.state === 'raid') {
    // The place in the list picks the house: the first three take the nearest, second and third
    // nearest, each reckoned from where he stands. If fewer still stand whole, he circles with the
    // rest.
    const at = squad.members.indexOf(a.id);
    if (squad.burn && at < 3) {
      const house = Object.entries(g.world.burn)
        .filter(([, one]) => one.state === 'ok')
        .sort(([, one], [, other]) => distance(a, one) - distance(a, other))[at];
      if (house) {
        const [id, { x, z }] = house;
        if (moveTo(g, a, x, z, { runs: true, near: 5.6 }) || distance(a, house[1]) < 6.4) {
          // Counts calls, not seconds: at 0.2 each it takes about fifteen near the house before it
          // burns.
          a.ai.t += 0.2;
          if (a.ai.t > 3) {
            ignite(g, id, a);
            a.ai.t = 0;
          }
        }
        return;
      }
    }
    // The id keeps them apart on the ring of 14, and the whole ring turns by one radian whenever
    // g.time has grown by 9.
    const angle = a.id * 2.4 + Math.floor(g.time / 9);
    moveTo(g, a, place.x + Math.cos(angle) * 14, place.z + Math.sin(angle) * 14, { near: 3 });
    return;
  }
  if (!leader || leader === a) {
    const end = squad.kind === 'assault' ? gateOf(g, squad.target) : undefined;
    const [x, z] = end ?? [place.x, place.z];
    moveTo(g, a, x, z, { speed: 2.5, near: 5 });
    return;
  }
  const at = squad.members.indexOf(a.id);
  // Files of three behind the leader: number 4 gets side 0 and behind 2, so he walks straight
  // behind him at a distance of 4.
  const [side, behind] = [(at % 3) - 1, 1 + Math.floor(at / 3)];
  const [fx, fz] = [Math.sin(leader.yaw), -Math.cos(leader.yaw)];
  const [x, z] = [leader.x - fx * behind * 2 - fz * side * 1.9, leader.z - fz * behind * 2 + fx * side * 1.9];
  const away = Math.hypot(x - a.x, z - a.z);
  // Even the slower pace of 2.8 is above the leader's 2.5, so a straggler catches up.
  if (away > 1) moveTo(g, a, x, z, away > 5 ? { runs: true } : { speed: 2.8 });
  else stand(a);
}

/** Whoever stands before a shut gate strikes it, one beside the other. */
function storm(g: Game, a: Actor, target: string): boolean {
  const gate = g.world.gates[`${target}_gate`];
  if (!gate?.closed || gate.hp <= 0 || distance(a, gate) > 16) return false;
  const end = gateOf(g, target)!;
  const along = target === 'palace' ? [1, 0] : [0, 1];
  // The id gives one of five places from -2.6 to 2.6 along the gate, so they don't all push to the
  // same point.
  const aside = ((a.id % 5) - 2) * 1.3;
  const [x, z] = [end[0] + along[0]! * aside, end[1] + along[1]! * aside];
  if (Math.hypot(x - a.x, z - a.z) > 1.1) {
    moveTo(g, a, x, z, { runs: true, near: 0.9 });
    return true;
  }
  stand(a);
  // Has to agree with along above: at the palace they stand side by side in x and look to -z,
  // elsewhere side by side in z and look to +x.
  a.yaw = target === 'palace' ? 0 : Math.PI / 2;
  a.slot = 'melee';
  a.drawn = true;
  a.ai.wait -= 0.1;
  if (a.atk || a.ai.wait > 0) return true;
  a.ai.wait = g.R.range(0.6, 1.6);
  // Whom nobody sees knocks all the same.
  if ((a.dist2p ?? 0) > 90 ** 2) damageGate(g, gate, 9, a);
  else startMelee(g, a, weaponOf(a));
  return true;
}

/** In front of the gate through which a place is stormed, as long as it is shut. */
function gateOf(g: Game, target: string): readonly [number, number] | undefined {
  const gate = g.world.gates[`${target}_gate`];
  if (!gate?.closed || gate.hp <= 0) return undefined;
  const place = g.world.places[target]!;
  const away = distance(gate, place);
  // Goes 1.6 beyond the gate on the line from the middle of the place, which is the outer side.
  return [gate.x + ((gate.x - place.x) / away) * 1.6, gate.z + ((gate.z - place.z) / away) * 1.6];
}

export function stepSquads(g: Game, dt: number): void {
  // Goes over a copy, because squads are cut out of g.squads on the way.
  for (const squad of [...g.squads]) {
    const left = living(g, squad);
    squad.life -= dt;
    const place = g.world.places[squad.target]!;
    if (left.length === 0) {
      end(g, squad, true);
      continue;
    }
    let leader = g.byId.get(squad.leader);
    if (!leader || leader.dead) {
      leader = left[0]!;
      squad.leader = leader.id;
    }
    // A place with r 40 counts as reached at 22, a small one at 12.
    if (squad.state === 'march' && distance(leader, place) < Math.max(12, place.r * 0.55)) squad.state = 'raid';
    // Those whom an order counts fight on: whoever waits for their end must not wait for ever.
    const isBeaten = left.length <= squad.n * 0.34 && squad.tag === 'q_evilraid';
    // Six who set out are beaten when two are left, since 6 * 0.34 is 2.04; this holds for one tag
    // alone. Time calls back just those without a tag.
    if (squad.state !== 'back' && (isBeaten || (squad.life <= 0 && squad.tag === undefined))) {
      squad.state = 'back';
      g.emit('raidEnd', { tag: squad.tag, beaten: isBeaten });
    } else if (squad.life <= 0 && squad.tag && squad.state === 'march' && distance(leader, g.player) > 120) {
      // They have got lost on the way; somebody shows them a shorter one.
      const [x, z] = openNear(g.world, place.x + place.r * 0.8, place.z + place.r * 0.4);
      for (const a of left) Object.assign(a, { x: x + g.R.range(-3, 3), z: z + g.R.range(-3, 3) });
      squad.life = 120;
    }
    if (squad.state !== 'back') continue;
    // They vanish one by one out of the player's neighbourhood, and the squad stays listed until
    // the last is gone.
    for (const a of left) if (distance(a, g.player) > 95) remove(g, a);
    if (living(g, squad).length === 0) g.squads.splice(g.squads.indexOf(squad), 1);
  }
}

function end(g: Game, squad: Squad, beaten: boolean): void {
  g.squads.splice(g.squads.indexOf(squad), 1);
  // A squad on its way back has already told its end in stepSquads; without this test it would be
  // told twice.
  if (squad.state !== 'back') g.emit('raidEnd', { tag: squad.tag, beaten });
}

/** Now and then somebody sets out who was not asked to by any order. */
export function sendRaids(g: Game): void {
  if (g.time < g.nextRaid) return;
  // Set before the checks below, so a plan that is refused also costs the wait of 240 to 500.
  g.nextRaid = g.time + 240 + g.R() * 260;
  const plans = [
    ['evil', 'village', 'west'],
    ['emp', 'village', 'bend'],
    ['elf', 'palace', 'camp'],
    ['evil', 'palace', 'jne'],
    ['elf', 'fort', 'pass'],
  ] as const;
  const [fac, target, from] = g.R.pick(plans);
  // Drops the plan if it falls to the side in g.pf, if the pool is below 30, or if another squad
  // or an active quest is under way.
  if (fac === g.pf || g.pools[fac] < 30 || g.squads.length > 0 || g.quest.state === 'active') return;
  g.pools[fac] -= 5;
  launchSquad(g, fac, target, g.R.int(2, 4), { from, life: 260 });
}
