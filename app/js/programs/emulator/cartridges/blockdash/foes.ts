/*
 * Makes the foes and moves them step by step. stepFoes picks those near the view, stepFoe advances
 * the timer and chooses a movement by state and kind, and the dead are cleared away afterwards.
 * The same timer serves for hops, waking helmets, pipes and throws, so whoever changes a state
 * usually has to reset it. Walls and ground come from moveBody and solidAt, while flipped foes,
 * screws and pliers ignore them.
 */
import { type Body, type Box, moveBody, touches } from '../../kit/body.ts';
import { screenWidth } from '../../kit/camera.ts';
import type { BlockDash } from './blockdash.ts';
import { flip, isAlive } from './defeats.ts';

export type FoeKind = 'bucket' | 'beetle' | 'spring' | 'screw' | 'brush' | 'pliers' | 'count';

export interface Foe extends Body {
  kind: FoeKind;
  state: 'walk' | 'shell' | 'slide' | 'flat' | 'flip';
  timer: number;
  hp: number;
  safe: number;
  /** Where it first stood. */
  homeY: number;
}

const kinds: Record<string, FoeKind> = {
  w: 'bucket',
  t: 'beetle',
  h: 'spring',
  f: 'screw',
  s: 'brush',
  p: 'pliers',
  K: 'count',
};
const paces: Record<FoeKind, number> = {
  bucket: 0.5,
  beetle: 0.55,
  spring: 0,
  screw: 0.8,
  brush: 0.4,
  pliers: 0,
  count: 0.7,
};

export function makeFoe(letter: string, x: number, y: number, world: number): Foe {
  const kind = kinds[letter] ?? 'bucket';
  // The count is two cells high, so he starts a cell higher to keep his feet in place. Pliers
  // start a cell lower, hidden in the pipe, and half a cell to the right.
  const top = kind === 'count' ? y - 16 : kind === 'pliers' ? y + 16 : y;
  // Everybody sets out to the left, 5 percent faster with each world: a bucket does 0.5 in the
  // first and 0.6 in the fifth.
  const vx = -paces[kind] * (1 + (world - 1) * 0.05);
  const hp = 4 + Math.ceil(world / 2);
  const left = kind === 'pliers' ? x + 8 : x;
  return { kind, x: left, y: top, vx, vy: 0, ground: false, state: 'walk', timer: 0, hp, safe: 0, homeY: top };
}

const size = ({ kind }: Foe) => (kind === 'count' ? { width: 28, height: 32 } : { width: 14, height: 16 });

/** What can be touched of it: a little less than what is seen. */
export function foeBox(foe: Foe): Box {
  const { width, height } = size(foe);
  return { x: foe.x + 2, y: foe.y + 3, width: width - 4, height: height - 3 };
}

/** Those far ahead wait until he comes. */
export function stepFoes(game: BlockDash): void {
  for (const foe of game.foes) if (foe.x < game.scrollX + screenWidth + 24) stepFoe(game, foe);
  // Below 240 a foe is out of the picture. A flat one lies there for 24 steps, which is why stomp
  // sets its timer to 0.
  game.foes = game.foes.filter(({ state, timer, y }) => y < 240 && !(state === 'flat' && timer > 24));
}

export function stepFoe(game: BlockDash, foe: Foe): void {
  foe.timer++;
  if (foe.safe > 0) foe.safe--;
  if (foe.state === 'flat') return;
  if (foe.state === 'flip') {
    foe.vy += 0.2;
    foe.x += foe.vx;
    foe.y += foe.vy;
  } else if (foe.kind === 'screw') {
    foe.x += foe.vx;
    // It floats up to 22 pixels above and below its first height, about 151 steps for a full wave.
    foe.y = foe.homeY + Math.sin(foe.timer / 24) * 22;
  } else if (foe.kind === 'pliers') stepPliers(game, foe);
  else if (foe.kind === 'count') stepCount(game, foe);
  else stepWalker(game, foe);
}

function stepWalker(game: BlockDash, foe: Foe): void {
  const { width, height } = size(foe);
  // The timer also runs in the air, so the rest on the ground is only what the hop leaves of the
  // 50 steps.
  if (foe.kind === 'spring' && foe.ground && foe.timer > 50) {
    foe.timer = 0;
    foe.vy = -4.2;
    foe.vx = game.brindo.x < foe.x ? -0.9 : 0.9;
  } else if (foe.kind === 'spring' && foe.ground) foe.vx = 0;
  // The speed is kept from before the move, so that a wall can reverse it whatever the collision
  // leaves in vx.
  const { vx } = foe;
  foe.vy = Math.min(4, foe.vy + 0.22);
  const turns = (foe.kind === 'beetle' && foe.state === 'walk') || foe.kind === 'brush';
  // On a step that turns at an edge the foe does not move at all. Buckets and sliding helmets do
  // not look for edges and fall into pits.
  if (turns && foe.ground && isEdge(game, foe, width, height)) foe.vx = -vx;
  else if (moveBody(foe, width, height, game).side) foe.vx = -vx;
  if (foe.state === 'slide') sweep(game, foe);
  if (foe.state === 'shell' && foe.timer > 300) {
    foe.state = 'walk';
    foe.vx = game.brindo.x < foe.x ? -0.55 : 0.55;
  }
}

/** No ground before its feet. */
function isEdge(game: BlockDash, foe: Foe, width: number, height: number): boolean {
  const front = foe.vx > 0 ? foe.x + width : foe.x;
  // Looks 2 pixels below the feet, at the side it is walking towards.
  return game.solidAt(Math.floor(front / 16), Math.floor((foe.y + height + 2) / 16)) === 0;
}

/** A sliding helmet takes everybody with it. */
function sweep(game: BlockDash, shell: Foe): void {
  for (const foe of game.foes) {
    if (foe !== shell && foe.kind !== 'count' && isAlive(foe) && touches(foeBox(shell), foeBox(foe))) flip(game, foe);
  }
}

/** Comes out of its pipe and goes back, but not while somebody stands beside it. */
function stepPliers(game: BlockDash, foe: Foe): void {
  const isNear = Math.abs(game.brindo.x - foe.x) < 26;
  // Near him the timer is held at 179, so the pliers stay down until he steps away.
  if (foe.timer >= 180) foe.timer = isNear ? 179 : 0;
  // Rises for 16 steps, stays up until 90 and is down again at 106. At step 100 it still shows 6
  // pixels.
  const out = foe.timer < 16 ? foe.timer : foe.timer < 90 ? 16 : Math.max(0, 106 - foe.timer);
  foe.y = foe.homeY - out;
}

/** The count walks up and down before his wall, jumps, and throws bricks: faster with every blow. */
function stepCount(game: BlockDash, foe: Foe): void {
  const { width, height } = size(foe);
  // Fewer points and later worlds both shorten his intervals. With 5 points in world 1 the anger
  // is 1.28: a jump every 133 steps and a brick every 74.
  const anger = 1 + (8 - Math.min(8, foe.hp)) * 0.08 + game.world * 0.04;
  const left = game.width - 240;
  // Setting the sign, rather than flipping it, keeps him from trembling when he is outside the
  // limit for several steps.
  if (foe.x < left) foe.vx = Math.abs(foe.vx);
  if (foe.x > game.width - 60) foe.vx = -Math.abs(foe.vx);
  if (foe.ground && foe.timer % Math.round(170 / anger) === 0) foe.vy = -4.6;
  const isClose = game.brindo.x > left - 40;
  if (isClose && foe.timer % Math.round(95 / anger) === 0) {
    const way = game.brindo.x < foe.x ? -1 : 1;
    // Bricks fly faster at a distant hero: 1.8 at 70 pixels, with the limit of 2.6 reached at 126.
    const reach = Math.min(2.6, 0.8 + Math.abs(game.brindo.x - foe.x) / 70);
    game.thrown.push({ x: foe.x + 10, y: foe.y + 4, vx: way * reach, vy: -2.8 });
  }
  const { vx } = foe;
  foe.vy = Math.min(4, foe.vy + 0.18);
  if (moveBody(foe, width, height, game).side) foe.vx = -vx;
}
