/*
 * Paints what moves and flashes above the scene, and turns game events into blood, floating words
 * and a shaking picture. World positions go through `renderer.toScreen`, while anything that
 * belongs to the hero hangs on `renderer.heroScreen`. Projectiles and effects are worked out
 * afresh from their own age `t` at every call and leave nothing behind. Events work the other way:
 * `react` runs once for a blow, and hands particles to `renderer.pops` and strength to
 * `renderer.shake`, which live on in the renderer.
 */
import type { Effect, Monster, Projectile } from '../rules/types.ts';
import { MONSTERS } from '../tables/monsters.ts';
import { additive, glow, oval, shape, stroke } from './brush.ts';
import type { Renderer } from './renderer.ts';
import { ACROSS, DOWN } from './tiles.ts';

export function drawProjectile(renderer: Renderer, { kind, x, y, vx, vy, t }: Projectile): void {
  const { ctx } = renderer;
  const spot = renderer.toScreen(x, y);
  // The velocity is in map axes, so it needs the same slanting as positions before an angle is
  // taken. With vx = vy = 1 the across part is 0 and the shot points straight along the vertical.
  const turn = Math.atan2((vx + vy) * DOWN, (vx - vy) * ACROSS);
  ctx.save();
  ctx.translate(spot.x, spot.y - 24);
  ctx.rotate(turn);
  // Drawn in turned space, where +x is the way of flight, so the tail lies at negative x. The
  // farthest blob comes first and nearer ones cover it: for size 8 the third sits at -19.2 with a
  // half-width of 3.2. `outer` must be six-digit hex, since `80` is appended as its alpha.
  const ball = (size: number, outer: string, core: string) => {
    for (let tail = 3; tail > 0; tail--)
      oval(
        ctx,
        outer,
        -tail * size * 0.8,
        Math.sin(t * 30 + tail) * 1.5,
        size * (1 - tail * 0.2),
        size * (0.9 - tail * 0.2),
      );
    oval(ctx, outer, 0, 0, size, size * 0.85);
    oval(ctx, core, size * 0.2, 0, size * 0.55, size * 0.5);
    additive(ctx, () => glow(ctx, 0, 0, size * 5, `${outer}80`));
  };
  const spark = (long: number, colour: string) => {
    // The first point stays fixed at the tip and the rest jitter by up to 5 to either side. A
    // `long` of 9 gives a streak of 45, a `long` of 4 one of 20.
    const kinks = [0, 1, 2, 3, 4, 5].map((at) => [-at * long, at ? Math.sin(t * 90 + at * 4.1) * 5 : 0] as const);
    stroke(ctx, colour, 4, kinks);
    stroke(ctx, '#ffffff', 1.6, kinks);
    additive(ctx, () => glow(ctx, 0, 0, 34, `${colour}80`));
  };
  // A kind not named in this chain gets the small orange ball at its end.
  if (kind === 'arrow') {
    stroke(ctx, '#c8b088', 1.6, [
      [-14, 0],
      [4, 0],
    ]);
    shape(ctx, '#e0e4ec', [
      [3, -2.4],
      [9, 0],
      [3, 2.4],
    ]);
    shape(ctx, '#a03030', [
      [-15, -3],
      [-9, 0],
      [-15, 3],
    ]);
  } else if (kind === 'lightning' || kind === 'bolt') spark(9, '#80a0ff');
  else if (kind === 'nova') spark(4, '#a0d0ff');
  else if (kind === 'fireball') ball(8, '#ff6018', '#fff0a0');
  else if (kind === 'acid') ball(5, '#70c030', '#e0ff90');
  else if (kind === 'magma') ball(7, '#e04010', '#ffd040');
  else if (kind === 'bloodstar') ball(5.5, '#d02040', '#ffc0d0');
  else ball(5, '#ff8020', '#fff0a0');
  ctx.restore();
}

export function drawEffect(renderer: Renderer, { kind, x, y, t, dur, color = '#ff7020', text }: Effect): void {
  const { ctx } = renderer;
  const spot = kind === 'text' ? { x: renderer.heroScreen.x, y: renderer.heroScreen.y } : renderer.toScreen(x, y);
  // Runs from 0 to 1 and stays at 1 if `t` outlasts `dur`; `dur` has to be above zero.
  const share = Math.min(1, t / dur);
  if (kind === 'text') {
    ctx.font = 'bold 13px "Times New Roman", serif';
    ctx.textAlign = 'center';
    // Stays opaque for the first two thirds, then fades: a share of 0.9 leaves 0.3.
    ctx.globalAlpha = Math.min(1, (1 - share) * 3);
    ctx.fillStyle = '#000';
    ctx.fillText(text!, spot.x + 1, spot.y - 63 - share * 8);
    ctx.fillStyle = color;
    ctx.fillText(text!, spot.x, spot.y - 64 - share * 8);
    ctx.globalAlpha = 1;
    return;
  }
  additive(ctx, () => {
    ctx.globalAlpha = 1 - share;
    if (kind === 'explosion') {
      glow(ctx, spot.x, spot.y - 14, 30 + share * 62, `${color}d0`);
      glow(ctx, spot.x, spot.y - 14, 14 + share * 30, 'rgba(255,255,220,.9)');
      for (let ray = 0; ray < 9; ray++) {
        // Nine steps of 0.7 cover most of a circle, and adding `x` turns the pattern differently
        // from place to place.
        const angle = ray * 0.7 + x;
        oval(
          ctx,
          color,
          spot.x + Math.cos(angle) * share * 60,
          spot.y - 14 + Math.sin(angle) * share * 32 - share * 14,
          4 * (1 - share) + 1,
          4 * (1 - share) + 1,
        );
      }
    } else {
      // These kinds have fixed colours; the effect's own `color` counts only for text and
      // explosions.
      const colour = { levelup: '#ffe070', summon: '#c040ff', teleport: '#80a0ff', heal: '#70ffa0' }[kind];
      for (let ring = 0; ring < 3; ring++) {
        // Rings climb and wrap to the ground: at half time they stand at 30, 48 and 4. Staying
        // below 62 also keeps both radii above zero, as `ellipse` throws on negative ones.
        const high = (share * 60 + ring * 18) % 62;
        ctx.strokeStyle = colour;
        ctx.lineWidth = 2.4;
        ctx.beginPath();
        ctx.ellipse(spot.x, spot.y - high, 24 - high * 0.2, 11 - high * 0.1, 0, 0, 2 * Math.PI);
        ctx.stroke();
      }
      glow(ctx, spot.x, spot.y - 24, 52, `${colour}90`);
    }
    ctx.globalAlpha = 1;
  });
}

/** Blood, sparks and trembling: what the picture adds to a blow. */
export function react(renderer: Renderer, kind: string, data: Readonly<Record<string, unknown>>): void {
  if (kind === 'hurt') {
    const { tx, ty, id } = data.monster as Monster;
    const { x, y } = renderer.toScreen(tx, ty);
    // These figures scatter bits of their own colour instead of blood, unless fire or light dealt
    // the blow.
    const isBony = ['skull', 'crowned', 'slime', 'helmet'].includes(MONSTERS[id]!.figure);
    const colour =
      data.element === 'fire'
        ? '#ff9030'
        : data.element === 'light'
          ? '#a0c0ff'
          : isBony
            ? MONSTERS[id]!.color
            : '#a01818';
    renderer.pops.puff(x, y - 26, 6, { colour, speed: 70, gravity: 260, size: 2.6, seconds: 0.45 });
  } else if (kind === 'wound') {
    renderer.pops.puff(renderer.heroScreen.x, renderer.heroScreen.y - 28, 5, {
      colour: '#c01818',
      speed: 60,
      gravity: 260,
      size: 2.6,
      seconds: 0.45,
    });
    // Blows add up but stop at 4, so a crowd of monsters can't throw the picture about.
    renderer.shake = Math.min(4, renderer.shake + 1.6);
  } else if (kind === 'crit') {
    const { x, y } = renderer.toScreen(data.x as number, data.y as number);
    renderer.pops.text('Вдвойне!', x, y - 50, { colour: '#ffd060', size: 12, seconds: 0.9 });
    renderer.shake = Math.min(4, renderer.shake + 2);
  } else if (kind === 'xp') {
    renderer.pops.text(`+${String(data.v)}`, renderer.heroScreen.x + 22, renderer.heroScreen.y - 44, {
      colour: '#b0a0e0',
      size: 10,
      seconds: 0.9,
    });
  }
}
