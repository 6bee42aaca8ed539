/*
 * Plays scenes: startScene builds the actors, puts the cut on game.cut and opens its first line,
 * and updateScene then moves it on by one TICK per call. Lines change by time or by a press, and
 * running past the last one, or skipping, leads to finish, which places the hero and hands over to
 * game.endCut. The callback given to startScene waits in cut.done and is not called here.
 */
import type { Game } from './game.ts';
import type { ActorSpec, Cut, CutActor, Input } from './records.ts';
import { TICK } from './tables.ts';

/** Somebody, or something, of a scene. */
export function mkActor(game: Game, name: string, [model, x, z, face, options = {}]: ActorSpec): CutActor {
  const { y, pose, anim, animU = 0, hide = false, combat = false } = options;
  const isObject = model.startsWith('obj:');
  // The search starts 40 up and so can meet a roof first; startScene avoids this by passing specs
  // through underRoof.
  const ground = game.W.groundAt(x, z, 0.3, 40);
  return {
    name,
    obj: isObject ? model.slice(4) : undefined,
    m: isObject ? undefined : model,
    x,
    y: y ?? (Number.isFinite(ground) ? ground : 0),
    z,
    face,
    pose,
    anim,
    animU,
    t: 0,
    hidden: hide,
    moveK: 0,
    phase: 0,
    combat: combat ? 4 : 0,
    air: false,
    vy: 0,
  };
}

/** Seconds that a line stays: as long as it takes to read and to be sung. */
export const lengthOf = (text: string): number => Math.max(1.8, 0.9 + text.length * 0.052);

/** Looked for from high above, somebody in a room would stand on its roof. */
function underRoof({ W, player }: Game, spec: ActorSpec): ActorSpec {
  const [model, x, z, face, options = {}] = spec;
  // Searching from 3 above the hero's own height finds the floor of the storey he is on.
  const floor = W.groundAt(x, z, 0.3, player.y + 3);
  // A height given in the spec wins, and where no floor is found mkActor falls back to its own
  // search.
  return options.y !== undefined || !Number.isFinite(floor) ? spec : [model, x, z, face, { ...options, y: floor }];
}

export function startScene(game: Game, id: string, done?: () => void): void {
  const c = game.M.scenes?.[id];
  if (!c) throw new Error(`${game.M.id} has no scene ${id}`);
  game.flags.add(`seen_${id}`);
  const actors: Record<string, CutActor> = {};
  for (const [name, spec] of Object.entries(c.actors)) actors[name] = mkActor(game, name, underRoof(game, spec));
  // line starts at −1 because nextLine counts up before it reads, so the first line shown is 0.
  game.cut = { id, c, actors, line: -1, t: 0, done };
  // Stops the hero's run and whatever stroke was under way, so that neither goes on during the
  // scene.
  Object.assign(game.player, { vx: 0, vz: 0, moveK: 0, special: undefined, move: undefined, st: 'move' });
  nextLine(game, game.cut);
}

function nextLine(game: Game, cut: Cut): void {
  cut.line++;
  cut.t = 0;
  const line = cut.c.lines[cut.line];
  // Past the last line the scene ends; one without lines ends as soon as it starts.
  if (!line) {
    finish(game, cut);
    return;
  }
  for (const [name, { pose, face, hide }] of Object.entries(line.acts ?? {})) {
    const actor = cut.actors[name];
    if (!actor) continue;
    // An empty pose takes the actor's pose away, while a missing one leaves it as it was.
    if (pose !== undefined) actor.pose = pose || undefined;
    if (face !== undefined) actor.face = face;
    if (hide !== undefined) actor.hidden = hide;
  }
  if (line.text) game.ev({ t: 'speak', who: line.who, seconds: lengthOf(line.text) });
}

export function updateScene(game: Game, input: Input): void {
  const cut = game.cut!;
  const line = cut.c.lines[cut.line]!;
  cut.t += TICK;
  for (const actor of Object.values(cut.actors)) {
    actor.t += TICK;
    // A walk lasts only as long as its line: if the next line comes early, the actor stays where
    // he has got to.
    const to = line.acts?.[actor.name]?.to;
    const [dx, dz] = to ? [to[0] - actor.x, to[1] - actor.z] : [0, 0];
    const d = Math.hypot(dx, dz);
    // The margin also keeps d from being zero in the division below.
    const isWalking = d > 0.1;
    actor.moveK += ((isWalking ? 0.6 : 0) - actor.moveK) * 0.12;
    if (!isWalking) continue;
    // One step covers 2.6 / 60, about 0.043, so an actor 0.11 away stops at about 0.067 from the
    // mark.
    const way = Math.min(d, 2.6 * TICK) / d;
    actor.x += dx * way;
    actor.z += dz * way;
    actor.face = Math.atan2(dx, dz);
    actor.phase += 2.6 * TICK * 1.6;
  }
  // Skipping wins over a press in the same step and drops the remaining lines; a press moves on by
  // one line.
  if (input.skip) finish(game, cut);
  else if (input.sword || input.jump || cut.t > (line.seconds ?? lengthOf(line.text))) nextLine(game, cut);
}

/** Ends the scene; the hero may stand somewhere else afterwards. */
export function finish(game: Game, { c }: Pick<Cut, 'c'>): void {
  const { player, W } = game;
  if (c.player) {
    const [x, z, face] = c.player;
    // As in underRoof, the search starts just above the hero; without ground there he keeps his
    // height.
    const y = W.groundAt(x, z, 0.3, player.y + 3);
    Object.assign(player, { x, z, face, y: Number.isFinite(y) ? y : player.y, vx: 0, vy: 0, vz: 0 });
    Object.assign(player, { st: 'move', special: undefined, move: undefined, ground: true });
  }
  game.endCut();
}
