/*
 * Paints the scenery of the net into a frame: sky, moving grid, sun, and two figures with goggles.
 * The call to synth has to come first, because it lays a whole 320 by 200 sky over the frame. The
 * skies are kept by horizon, while the grid is drawn afresh for every phase.
 */
import type { Art } from '../../kit/art.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, hash, rectFill, vgrad } from '../../kit/paint/tools.ts';
import { visor } from './faces.ts';

/** The sky of the net, dark at the top. */
export const SKY: Ramp = [C.night[0], C.purple[0], C.purple[1], C.dusk[2], C.rose[2], C.orange[3]];

/** A floor of light that runs towards us; `phase`, from 0 up to 1, moves it. */
export function netGrid(
  buf: Buf,
  top: number,
  bottom: number,
  eyeX: number,
  colour: number,
  step = 40,
  phase = 0,
): void {
  // The power 1.7 crowds the rows near the top: with a height of 100, row 1 lies at 2 and row 8 at
  // 82. At phase 1 a row reaches the height where the next one began, so the wrap to 0 causes no
  // jump.
  const high = bottom - top;
  for (let row = 0; row <= 8; row++) {
    const y = Math.round(top + high * ((row + phase) / 9) ** 1.7);
    for (let x = 0; x < buf.w; x++) if ((x + row) % 2 === 0) buf.set(x, y, colour);
  }
  // Lines start 400 pixels outside because they are drawn together at the top: with eyeX 160, base
  // 200 starts at 174 and ends at 200.
  for (let base = -400; base <= buf.w + 400; base += step)
    for (let i = 0; i <= high; i += 2)
      buf.set(Math.round(eyeX + (base - eyeX) * (0.35 + (0.65 * i) / high)), top + i, colour);
}

/**
 * Kept buffers are shared between frames, so they may only be read.
 */
const skies = new Map<number, Buf>();

function skyOver(horizon: number): Buf {
  let kept = skies.get(horizon);
  if (!kept) {
    kept = new Buf(320, 200, C.night[0]);
    vgrad(kept, new Pen(kept).rect(0, 0, 320, horizon), SKY, 0, horizon, 0, 1);
    for (let star = 0; star < 50; star++) {
      const isWarm = hash(star, 8, 3) > 0.5;
      kept.set(hash(star, 8, 1) * 320, hash(star, 8, 2) * horizon * 0.7, isWarm ? C.lamp : C.neonB[3]);
    }
    skies.set(horizon, kept);
  }
  return kept;
}

/** Sky, stars and a grid that comes nearer: what the net shows while it thinks. */
export function synth(frame: Buf, time: number, horizon: number, speed = 2): void {
  // Time must not be negative, or row 0 of the grid would raise a negative number to the power
  // 1.7.
  blit(frame, skyOver(horizon), 0, 0);
  netGrid(frame, horizon, 200, 160, C.pink[2], 44, (time * speed) % 1);
  rectFill(frame, 0, horizon, 320, 1, C.neonB[4]);
}

/** A sun with blinds. */
export function netSun(frame: Buf, x: number, horizon: number, radius = 40): void {
  new Pen(frame).ell(x, horizon, radius, radius).each((px, py) => {
    if (py >= horizon) return;
    const isBlind = Math.floor((py - horizon + radius) / 4) % 2 === 1;
    frame.set(px, py, isBlind ? C.pink[3] : py < horizon - radius / 2 ? C.lamp : C.yellow[4]);
  });
}

/** The two, plugged in. */
export function heroes(
  frame: Buf,
  art: Art,
  time: number,
  drovikX: number,
  plimbX: number,
  feet: number,
  scale: number,
): void {
  // The hop goes into both the sprite and the pen of the goggles, or they would part.
  const hop = Math.floor(time * 3) % 2 ? 2 : 0;
  art.spr(frame, 'drovik', { dir: 's' }, scale, drovikX, feet);
  visor(new Pen(frame, drovikX, feet, scale), 0, -50.4, 8);
  art.spr(frame, 'plimb', { dir: 's', act: 'grin' }, scale, plimbX, feet - hop);
  visor(new Pen(frame, plimbX, feet - hop, scale), 0, -24, 7);
}
