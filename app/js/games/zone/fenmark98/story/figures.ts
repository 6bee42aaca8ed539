import { isReedBelt } from '../land/flora.ts';
import type { Objective } from '../records.ts';
import { away, clamp, DT, wrapAngle } from '../rules/clock.ts';
import type { Game } from '../rules/game.ts';
import type { ActorPose } from '../types.ts';

/**
 * People whom one sees and never reaches: the crew of the second machine, who went ahead to ask the way, and somebody on
 * the other bank who waves. They are no actors: nothing hits them, and nobody else turns his head.
 */
type Spot = readonly [x: number, y: number];

// ── Three backs ──

/** From the burnt field to the railway, past what one would like to have seen. */
const way: readonly Spot[] = [
  [700, 566],
  [672, 546],
  [650, 520],
  [642, 490],
  [650, 462],
  [632, 444],
  [616, 428],
  [594, 414],
  [580, 398],
  [578, 376],
  [572, 340],
  [558, 308],
];
const lengths = way.slice(1).map(([x, y], at) => Math.hypot(x - way[at]![0], y - way[at]![1]));
const total = lengths.reduce((sum, one) => sum + one, 0);
/** They keep as far ahead as they were at first. */
const ahead = 29;

function pointAt(gone: number): { x: number; y: number; yaw: number } {
  let left = clamp(gone, 0, total - 0.01);
  const at = lengths.findIndex((one) => {
    if (left < one) return true;
    left -= one;
    return false;
  });
  const [[x0, y0], [x1, y1]] = [way[at]!, way[at + 1]!];
  const k = left / lengths[at]!;
  return { x: x0 + (x1 - x0) * k, y: y0 + (y1 - y0) * k, yaw: Math.atan2(y1 - y0, x1 - x0) };
}

/** How far along the way he is who follows them; nothing when he has turned off. */
function followed(game: Game): number | undefined {
  const { player } = game;
  let [best, least] = [0, Number.POSITIVE_INFINITY];
  for (let gone = 0; gone < total; gone += 6) {
    const far = away(pointAt(gone), player);
    if (far < least) [best, least] = [gone, far];
  }
  return least < 60 ? best : undefined;
}

const areAhead = (game: Game): boolean => game.flag('backs') > 0 && !game.flag('crew2');

function walkOn(game: Game): void {
  const gone = game.flag('backs');
  if (!areAhead(game) || game.tickN % 10 !== 0) return;
  const here = followed(game);
  if (here === undefined || here + ahead <= gone) return;
  const next = Math.min(here + ahead, gone + 10 * DT * 9); // They do not jump: one only never comes nearer.
  game.setFlag('backs', next < total ? next : 0);
  if (next >= total)
    game.msg('На насыпи никого. По шпалам мокрые следы, три пары, и кончаются они вместе с рельсами.', '#c8d8e8');
}

/** Where to go for whoever is asked about the second crew, while they are to be seen. */
export function backsAhead(game: Game): Objective | undefined {
  if (!areAhead(game)) return;
  const { x, y } = pointAt(game.flag('backs'));
  return { text: '«Кречет-2»: впереди трое, спинами к вам. Идти за ними', x, y };
}

// ── Who waves ──

/** Where he stands; it is not saved: whoever is loaded may see him again. */
const seen = new WeakMap<Game, { x: number; y: number; z: number; since: number; awayT: number }>();

/** He stands to his knees, in front of the reeds, where the river is deeper than that. */
const waterline = -0.2;

/** Whether no reeds stand higher than the line from one eye to his belt. */
function isOpenView(game: Game, x: number, y: number): boolean {
  const { player, world } = game;
  const [eye, belt] = [game.eyeZ(), waterline + 0.9];
  const far = Math.hypot(x - player.x, y - player.y);
  for (let gone = 0; gone < far; gone += 0.8) {
    const k = gone / far;
    const [px, py] = [player.x + (x - player.x) * k, player.y + (y - player.y) * k];
    const ground = world.heightAt(px, py);
    if (eye + (belt - eye) * k < ground + 1.9 && isReedBelt(Math.floor(px), Math.floor(py), ground)) return false;
  }
  return world.lineOfSight(player.x, player.y, eye, x, y, belt);
}

/** A spot on the other side of some open water, before the eyes of whoever stands here. */
function acrossFrom(game: Game): Spot | undefined {
  const { player, world } = game;
  for (const turn of [0, 0.14, -0.14, 0.28, -0.28]) {
    const yaw = player.yaw + turn;
    const at = (far: number): Spot => [player.x + Math.cos(yaw) * far, player.y + Math.sin(yaw) * far];
    let wide = 0;
    for (let far = 3; far < 38; far++) {
      if (world.heightAt(...at(far)) < -0.65) {
        wide++;
        continue;
      }
      const spot = at(far - 1.2);
      if (wide > 9 && far > 18 && !world.blockedByStructure(...spot, 1) && isOpenView(game, ...spot)) return spot;
      wide = 0;
    }
  }
  return undefined;
}

function lookAcross(game: Game): void {
  if (!game.flag('kitehawk3_seen') || game.flag('self_seen') || game.tickN % 30 !== 0) return;
  const { player } = game;
  const he = seen.get(game);
  if (!he) {
    const isCalm =
      game.daylight() > 0.3 && game.weather.fogK < 0.5 && game.emission.phase === 'none' && !player.zone?.indoor;
    if (!isCalm || game.near.some(({ target, dead }) => target === 'player' && !dead)) return;
    const spot = acrossFrom(game);
    if (!spot) return;
    seen.set(game, { x: spot[0], y: spot[1], z: waterline, since: game.realTime, awayT: 0 });
    game.msg('На той стороне, по колено в воде, стоит человек в бушлате. Машет.', '#c8d8e8');
    return;
  }
  const aside = Math.abs(wrapAngle(Math.atan2(he.y - player.y, he.x - player.x) - player.yaw));
  he.awayT = aside > 1 ? he.awayT + 0.5 : 0;
  if (away(he, player) > 13 && he.awayT < 3 && game.realTime - he.since < 50) return;
  seen.delete(game);
  game.setFlag('self_seen');
  game.msg('Тот берег пуст. Вы не махнули.', '#c8d8e8');
}

function waveBack(game: Game): void {
  seen.delete(game);
  game.setFlag('self_seen');
  game.setFlag('waved');
  game.emit({
    type: 'story',
    title: 'Тот берег',
    pages: [
      'Он опустил руку. Постоял, разглядывая вас, как разглядывают обновку. У него ваш бушлат и ваша пуговица, пришитая чёрной ниткой. Потом пошёл к вам, прямо по воде, не торопясь.',
      'Вы моргнули. Берег пустой. На вашей стороне, у самых ног, мокрый след сорок третьего размера. Он ведёт от воды.',
    ],
  });
}

// ── Both ──

export function initFigures(game: Game): void {
  game.addUsable({
    id: 'wave',
    label: 'Помахать в ответ',
    x: 0,
    y: 0,
    z: 0,
    r: 2.4,
    when: (g) => seen.has(g),
    act: waveBack,
  });
}

export function updateFigures(game: Game): void {
  walkOn(game);
  lookAcross(game);
  const he = seen.get(game);
  const usable = he && game.usables.find(({ id }) => id === 'wave');
  if (!usable) return;
  // One waves from where one stands.
  const yaw = Math.atan2(he.y - game.player.y, he.x - game.player.x);
  Object.assign(usable, {
    x: game.player.x + Math.cos(yaw) * 1.5,
    y: game.player.y + Math.sin(yaw) * 1.5,
    z: game.player.z + 0.6,
  });
}

/** How they look in the picture. */
export function figuresOf(game: Game): ActorPose[] {
  const { world, player, realTime } = game;
  const poses: ActorPose[] = [];
  if (areAhead(game)) {
    const { x, y, yaw } = pointAt(game.flag('backs'));
    for (const [at, [back, aside]] of (
      [
        [0, -1.1],
        [0.5, 0.9],
        [5, 0],
      ] as const
    ).entries()) {
      const [fx, fy] = [
        x - Math.cos(yaw) * back - Math.sin(yaw) * aside,
        y - Math.sin(yaw) * back + Math.cos(yaw) * aside,
      ];
      if (away({ x: fx, y: fy }, player) < 14) continue;
      poses.push({
        id: -11 - at,
        kind: at === 2 ? 'loner' : 'military',
        x: fx,
        y: fy,
        z: world.heightAt(fx, fy),
        yaw,
        anim: 'walk',
        phase: realTime * 1.3 + at * 0.4,
        look: at,
      });
    }
  }
  const he = seen.get(game);
  if (he)
    poses.push({
      id: -20,
      kind: 'bandit',
      x: he.x,
      y: he.y,
      z: he.z,
      yaw: Math.atan2(player.y - he.y, player.x - he.x),
      anim: 'wave',
      phase: realTime,
      look: 0,
    });
  return poses;
}
