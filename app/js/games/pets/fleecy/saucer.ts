/*
 * Carries one sheep off the screen and sets it down elsewhere, one small step per call. The
 * starting values come from callSaucer; flySaucer then has to be called again and again with the
 * seconds gone by. The phase and the clock are kept on the prop, so nothing is remembered here
 * between calls. The phases change prop and sheep in place and hand over to one another, bye being
 * the last.
 */
import type { MotionName } from './motions.ts';
import type { Prop, SaucerPhase, Sheep } from './sheep.ts';
import { firstTile } from './tiles.ts';

/** What the saucer needs of its surroundings. */
interface Sky {
  readonly spriteSize: number;
  readonly screen: { width: number; ground: number };
  setAnim(sheep: Sheep, name: MotionName): void;
}

/** It comes from the farther side of the screen. */
export function callSaucer(sheep: Sheep, width: number, size: number) {
  const x = sheep.x < width / 2 ? width : -size;
  return { type: 'ufo' as const, x, y: size / 4, frame: firstTile.saucer, phase: 'arrive' as SaucerPhase, clock: 0 };
}

/** Takes its sheep aboard, shows it the world, and lets it down again somewhere else. */
export function flySaucer(prop: Prop, sheep: Sheep, seconds: number, sky: Sky): void {
  const size = sky.spriteSize;
  prop.clock = (prop.clock ?? 0) + seconds;
  const lamps = Math.floor(prop.clock * 7) % 4;
  prop.frame = firstTile.saucer + (prop.beamActive ? 4 : lamps);
  const enter = (phase: SaucerPhase) => Object.assign(prop, { phase, clock: 0 });
  const isCaught = sheep.anim === 'float' || sheep.anim === 'aboard';
  // A sheep that has lost its float or aboard motion, for whatever reason, is no longer pulled
  // along: the saucer goes without it.
  if (!isCaught && (prop.phase === 'lift' || prop.phase === 'leave' || prop.phase === 'away')) enter('bye');

  const phases: Record<SaucerPhase, () => void> = {
    arrive: () => {
      const isThere = approach(prop, sheep.x, Math.max(4, sheep.y - size * 3), seconds);
      if (!isThere) return;
      if (sheep.anim === 'saucer') {
        sheep.surfaceId = null;
        sky.setAnim(sheep, 'float');
        enter('lift');
      } else enter('bye');
    },
    lift: () => {
      prop.beamActive = true;
      sheep.x += (prop.x - sheep.x) * Math.min(1, seconds * 3);
      sheep.y -= size * 1.1 * seconds;
      if (sheep.y > prop.y + size * 0.35) return;
      sky.setAnim(sheep, 'aboard');
      enter('leave');
    },
    leave: () => {
      prop.beamActive = false;
      flyOff(prop, seconds);
      if (prop.y < -size * 2) enter('away');
    },
    away: () => {
      if (prop.clock! < 3) return;
      // Far from where it was taken.
      const x = (sheep.x + sky.screen.width * 0.45) % (sky.screen.width - size);
      // With a screen 1024 wide and a size of 40, a sheep at 900 gives 1360.8, which wraps at 984
      // to 376.8.
      Object.assign(prop, { targetX: x, x, y: -size });
      enter('return');
    },
    return: () => {
      if (approach(prop, prop.targetX ?? prop.x, sky.screen.ground * 0.2, seconds)) enter('release');
    },
    release: () => {
      prop.beamActive = true;
      if (prop.clock! < 0.6) return;
      Object.assign(sheep, { x: prop.x, y: prop.y + size * 0.5, vx: 0, vy: 0 });
      sky.setAnim(sheep, 'glide');
      enter('bye');
    },
    bye: () => {
      if (prop.clock! < 0.7) return;
      prop.beamActive = false;
      flyOff(prop, seconds);
      // The scene keeps a prop without frames for good; a list of one tile soon runs out, and
      // stepProp then drops the saucer.
      if (prop.y < -size * 2) prop.frames = [prop.frame]; // Its last step.
    },
  };
  phases[prop.phase ?? 'bye']();
  if (sheep.anim === 'aboard') Object.assign(sheep, { x: prop.x, y: prop.y });
}

/** Fast at first, then slower; answers whether it has arrived. */
function approach(prop: Prop, x: number, y: number, seconds: number): boolean {
  const left = Math.hypot(x - prop.x, y - prop.y);
  // The second term keeps the end from dragging: the rate is 2.5 a second at 599 pixels and 22.4
  // at 2. The cap of 1 prevents overshooting when a step is long.
  const share = Math.min(1, seconds * (2.4 + 60 / (left + 1)));
  prop.x += (x - prop.x) * share;
  prop.y += (y - prop.y) * share;
  return left < 3;
}

function flyOff(prop: Prop, seconds: number): void {
  // The clock starts anew with each phase, so leave begins at 60 pixels a second, but bye, having
  // waited 0.7 seconds, at about 690.
  const speed = 60 + (prop.clock ?? 0) * 900;
  prop.x += speed * 0.6 * seconds;
  prop.y -= speed * seconds;
}
