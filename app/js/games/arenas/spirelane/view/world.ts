/*
 * Paints one frame of the world above the board, from the ground up: terrain, critters, effects
 * underfoot, warnings of towers, units, shots, the remaining effects, dusk, bars and floating
 * texts. The order is what decides which thing covers which. Positions are blended between the
 * last step of the rules and the present one, so movement looks smooth. `Sight` says who is
 * looking, and it settles which units and shots appear and how they are coloured. Drawing changes
 * nothing in the game; only the renderer's dusk and the stored pictures are carried from frame to
 * frame.
 */
import { Pictures } from '#kits/games/pictures.ts';
import { createSurface, fillBox, fillDisc } from '#lib/canvas.ts';
import { creature, shot } from '../picture/creatures.ts';
import { buildInhib, buildNexus, buildTower, TEAM } from '../picture/gfx.ts';
import { pets, type Sprite } from '../picture/looks.ts';
import { terrainScale } from '../picture/terrain.ts';
import type { Game } from '../rules/game.ts';
import { has, tagged } from '../rules/statuses.ts';
import type { Projectile, Unit } from '../rules/types.ts';
import { drawEffect, underfoot } from './effects.ts';
import { VIEW_H, W, Z } from './measures.ts';
import type { Renderer } from './renderer.ts';

/**
 * Through whose eyes a frame is seen. `alpha` is the share of the way from a unit's previous place
 * to its present one, 0 to stand at the former and 1 at the latter.
 */
export interface Sight {
  viewTeam: number;
  player: Unit | undefined;
  spectator: boolean;
  alpha: number;
  hovered: Unit | undefined;
  names: boolean;
}

const structures = new Pictures();
/**
 * Beside the picture come two distances in pixels, from its top left corner to the point the
 * building stands on. `drawUnit` subtracts them.
 */
const structure = (unit: Unit): [HTMLCanvasElement, number, number] => {
  const { team, dead, kind, tier } = unit;
  const key = `${kind} ${team} ${dead} ${tier === 'nexus'}`;
  if (kind === 'nexus') return [structures.get(key, () => buildNexus(team, dead)), 64, 128];
  if (kind === 'inhib') return [structures.get(key, () => buildInhib(team, dead)), 36, 74];
  return [structures.get(key, () => buildTower(team, dead, tier === 'nexus' || tier === 'inhib')), 44, 100];
};

/** How far towers of the others reach, for whoever comes near. */
function warnOfTowers(r: Renderer, game: Game, player: Unit): void {
  const { ctx } = r;
  for (const one of game.structs) {
    if (one.kind !== 'tower' || one.dead || one.team === player.team) continue;
    // Distance to the edge of the tower's reach, negative once the player stands inside it.
    const away = Math.hypot(one.x - player.x, one.y - player.y) - one.st.range;
    if (away > 500) continue;
    const [x, y] = r.toScreen(one.x, one.y);
    // Full strength of 0.75 inside the ring, fading outside: 400 units away leaves 0.25.
    ctx.strokeStyle = `rgba(255,70,60,${0.75 - Math.max(0, away) / 800})`;
    ctx.lineWidth = 2;
    ctx.setLineDash([10, 8]);
    ctx.beginPath();
    ctx.arc(x, y, one.st.range * Z, 0, Math.PI * 2);
    ctx.stroke();
    // The dashes would otherwise stay on the context and break up every later line.
    ctx.setLineDash([]);
  }
}

/** The colour of a bar tells whose it is: one's own, a friend's, an enemy's. */
const barColour = (unit: Unit, { player, viewTeam, spectator }: Sight) =>
  unit === player
    ? '#50e060'
    : spectator
      ? TEAM[unit.team]!.main
      : unit.team === viewTeam
        ? '#48a8f0'
        : unit.team === 2
          ? '#d8b040'
          : '#e04838';

export function drawWorld(r: Renderer, game: Game, sight: Sight): void {
  const { ctx, cam } = r;
  // The clip keeps tall figures and wide effects off the board below. The `restore` at the very
  // end lifts it again.
  ctx.save();
  ctx.beginPath();
  ctx.rect(0, 0, W, VIEW_H);
  ctx.clip();
  ctx.imageSmoothingEnabled = false;
  // Wipes the last frame, and is all the ground there is while no terrain has been set.
  fillBox(ctx, '#1c4c3c', 0, 0, W, VIEW_H);
  if (r.terrain)
    ctx.drawImage(
      r.terrain,
      cam.x * terrainScale,
      cam.y * terrainScale,
      (W / Z) * terrainScale,
      (VIEW_H / Z) * terrainScale,
      0,
      0,
      W,
      VIEW_H,
    );
  // With `px` 100, `x` 110 and `alpha` 0.5 a unit is drawn at 105.
  const place = (unit: { x: number; y: number; px: number; py: number }) =>
    r.toScreen(unit.px + (unit.x - unit.px) * sight.alpha, unit.py + (unit.y - unit.py) * sight.alpha);
  // The lower edge gets 60 pixels more, because figures stand upwards from their point: feet below
  // the view may still have a head inside it.
  const isNear = ([x, y]: readonly [number, number], margin = 110) =>
    x > -margin && x < W + margin && y > -margin && y < VIEW_H + margin + 60;
  for (const [x, y] of r.critters) {
    const at = r.toScreen(x, y);
    if (isNear(at)) r.drawCritter(at[0] + Math.round(Math.sin(r.t * 0.3) * 14), at[1]);
  }
  const effectAt = (effect: (typeof r.fx)[number]) => {
    const { unit, x2, y2 } = effect.options;
    if (effect.kind === 'recall' && unit?.k.channel?.type !== 'recall') return; // Somebody did not get home.
    // An effect tied to a living unit travels with it; once the unit is dead it falls back to the
    // place where it began.
    const [x, y] = unit && !unit.dead ? place(unit) : r.toScreen(effect.x, effect.y);
    // The end point is turned into pixels in a copy. The effect itself must keep units of the
    // world, for the camera may have moved by the next frame.
    const options =
      x2 === undefined ? effect.options : { ...effect.options, x2: (x2 - cam.x) * Z, y2: (y2! - cam.y) * Z };
    if (isNear([x, y], 300)) drawEffect(ctx, { ...effect, options }, x, y, (effect.options.r ?? 60) * Z);
  };
  for (const effect of r.fx) if (underfoot.has(effect.kind)) effectAt(effect);
  if (sight.player) warnOfTowers(r, game, sight.player);
  const seen = game.units.filter((unit) => isShown(unit, sight) && isNear(r.toScreen(unit.x, unit.y), 130));
  // Whoever stands lower on the screen is drawn later and covers those behind. `filter` has made a
  // new list, so the game's own order of units is untouched.
  seen.sort((one, other) => one.y - other.y);
  for (const unit of seen) drawUnit(r, unit, place(unit), sight);
  // A shot of the other side shows only over ground the viewer's team can see, whoever fired it.
  for (const one of game.projectiles)
    if (sight.spectator || one.team === sight.viewTeam || isLit(game, one, sight.viewTeam))
      drawShot(r, one, place(one));
  for (const effect of r.fx) if (!underfoot.has(effect.kind)) effectAt(effect);
  if (!sight.spectator) r.drawFog(game, sight.viewTeam);
  // A second round after the dusk, so that bars are neither darkened by it nor hidden behind a
  // neighbour's figure.
  for (const unit of seen) drawBars(r, unit, place(unit), sight);
  ctx.save();
  ctx.translate(-cam.x * Z, -cam.y * Z);
  r.floats.draw(ctx);
  ctx.restore();
  ctx.restore();
}

/**
 * Sight is a grid of 70 by 70 cells, each 200 units wide, stored row by row: a shot at (450, 1000)
 * lies in cell 5 * 70 + 2 = 352. The upper limit of 69 keeps a shot on the far edge from running
 * into the next row.
 */
const isLit = (game: Game, { x, y }: Projectile, team: number) =>
  game.vis[team]![Math.min(69, Math.floor(y / 200)) * 70 + Math.min(69, Math.floor(x / 200))]! > 0;

export function isShown(unit: Unit, { spectator, viewTeam }: Pick<Sight, 'spectator' | 'viewTeam'>): boolean {
  if (unit.structure) return true;
  // The dead vanish, except those about to come back, whom `drawUnit` shows pale.
  if (unit.dead && !unit.reviving) return false;
  // Somebody swallowed is hidden from all, even from their own team and from spectators.
  if (unit.status.some(({ type }) => type === 'swallowed')) return false;
  return spectator || unit.team === viewTeam || unit.vis[viewTeam] === true;
}

/**
 * Keyed by the figure's canvas, so each halo is made once and can be dropped together with its
 * figure. A canvas that was repainted would keep its old halo.
 */
const halos = new WeakMap<HTMLCanvasElement, HTMLCanvasElement>();
const haloWidth = 2;

/** The same figure in one light colour, a little larger: behind it, one's own hero is found in any crowd. */
function haloOf({ cv, dx, dy }: Sprite): Sprite {
  let halo = halos.get(cv);
  if (!halo) {
    const { canvas, context: pen } = createSurface(cv.width + 2 * haloWidth, cv.height + 2 * haloWidth);
    // Eight copies, each pushed 2 pixels in another direction, together make the figure thicker
    // all round. Rounding turns a diagonal 0.71 into 1, so every offset is 0, 2 or 4.
    for (let turn = 0; turn < 8; turn++) {
      const [x, y] = [Math.cos((turn * Math.PI) / 4), Math.sin((turn * Math.PI) / 4)];
      pen.drawImage(cv, haloWidth * (1 + Math.round(x)), haloWidth * (1 + Math.round(y)));
    }
    // From here on colour lands only where the copies have left something, which turns them into
    // one flat silhouette.
    pen.globalCompositeOperation = 'source-in';
    fillBox(pen, '#c8ffd0', 0, 0, canvas.width, canvas.height);
    halo = canvas;
    halos.set(cv, halo);
  }
  // Moved back by the width of the rim, so that halo and figure can be drawn at the same point.
  return { cv: halo, dx: dx - haloWidth, dy: dy - haloWidth };
}

function blit(ctx: CanvasRenderingContext2D, { cv, dx, dy }: Sprite, x: number, y: number, face: number): void {
  if (face >= 0) {
    ctx.drawImage(cv, x + dx, y + dy);
    return;
  }
  // Mirrors around the unit's own point and not around the picture's middle: at `x` 100 a picture
  // 50 wide with `dx` -20 covers 80 to 130, mirrored 70 to 120.
  ctx.save();
  ctx.translate(x, 0);
  ctx.scale(-1, 1);
  ctx.drawImage(cv, dx, y + dy);
  ctx.restore();
}

function drawUnit(r: Renderer, unit: Unit, [x, y]: [number, number], sight: Sight): void {
  const { ctx } = r;
  const { kind, team, face } = unit;
  if (unit.structure) {
    const [cv, dx, dy] = structure(unit);
    if (
      unit.kind === 'tower' &&
      !unit.dead &&
      unit.target &&
      unit.target === sight.player &&
      unit.target.team !== team
    ) {
      // Whoever is looked at by a tower sees it.
      const [toX, toY] = r.toScreen(unit.target.x, unit.target.y);
      ctx.strokeStyle = 'rgba(255,70,50,0.75)';
      ctx.lineWidth = 2;
      ctx.beginPath();
      ctx.moveTo(x, y - 72);
      ctx.lineTo(toX, toY - 20);
      ctx.stroke();
    }
    ctx.drawImage(cv, x - dx, y - dy);
    return;
  }
  if (unit.dead) ctx.globalAlpha = 0.4;
  // Tossed into the air, a unit hovers between 9 and 23 pixels up. The shadow below is drawn
  // without the lift, and that is what makes it look airborne.
  const lift = unit.status.some(({ type }) => type === 'knockup')
    ? Math.round(16 + 7 * Math.sin(r.t * 9))
    : leapOf(unit);
  fillShadow(ctx, x, y, unit.r * Z * (kind === 'champ' ? 1 : 0.95));
  if (kind === 'champ') {
    if (unit === sight.player || unit === sight.hovered) {
      ctx.strokeStyle = unit.team === sight.viewTeam ? '#a0ffb0' : '#ff7060';
      ctx.lineWidth = 1.5;
      ctx.beginPath();
      ctx.ellipse(x, y, 21, 10, 0, 0, Math.PI * 2);
      ctx.stroke();
    }
    if (unit.stealth) ctx.globalAlpha = 0.4;
    // These values replace each other and do not multiply, so being untargetable has the last word
    // over stealth.
    if (has(unit, 'untargetable')) ctx.globalAlpha = 0.3;
    if (has(unit, 'poly')) blit(ctx, { cv: shot('beam'), dx: -31, dy: -46 }, x, y, 1);
    const [state, frame] = r.unitAnim(unit);
    const set = r.champSet(unit);
    const isOak = tagged(unit, 'oakrise');
    // Spinning is the same figure turned about 14 times a second.
    const spins = has(unit, 'spin') && Math.floor(r.t * 14) % 2 ? -face : face;
    if (isOak) {
      ctx.save();
      // The origin moves to the feet first, so that the scaling lets the figure grow upwards and
      // leaves it standing where it was.
      ctx.translate(x, y);
      ctx.scale(1.3, 1.3);
      blit(ctx, set.frames[state][frame]!, 0, 0, face);
      ctx.restore();
    } else {
      const figure = set.frames[state][frame]!;
      if (unit === sight.player && !unit.dead) blit(ctx, haloOf(figure), x, y - lift, spins);
      blit(ctx, figure, x, y - lift, spins);
    }
    if (has(unit, 'stasis')) {
      ctx.globalAlpha = 0.7;
      fillDisc(ctx, '#ffe070', x, y - 34, 27);
    }
    if (unit.cid === 'pimbrel') {
      const fairy = pets(unit.skinId);
      if (fairy)
        blit(ctx, fairy[Math.floor(r.t * 12) % 2]!, x - face * 26, y - 62 + Math.round(Math.sin(r.t * 2.4) * 5), face);
    }
    r.drawAura(unit, x, y - lift, set.top);
    // Both may hold at once; then the root gives the stars their colour.
    if (has(unit, 'stun') || has(unit, 'root'))
      drawStars(r, x, y - set.top - 2 - lift, has(unit, 'root') ? '#70e070' : '#ffe060');
  } else if (unit.mtype === 'horse') {
    blit(ctx, pets(unit.skinId)![Math.floor(10 * r.t + unit.id) % 6]!, x, y, face);
  } else if (unit.mtype === 'reflection') {
    ctx.globalAlpha = 0.65;
    blit(ctx, r.champSet(unit).frames[unit.windup > 0 ? 'atk' : 'idle'][0]!, x, y, face);
    ctx.globalAlpha = 0.3;
    fillDisc(ctx, '#a0f0ff', x, y - 30, 24);
  } else {
    // There are pictures for two sides only, so team 2 borrows those of team 1.
    const frames = creature(kind === 'ward' ? (unit.pink ? 'pink' : 'ward') : unit.mtype, Math.min(team, 1));
    const isStriking = unit.windup > 0 || unit.anim.atk > 0;
    // Frames 0 to 5 are steps, the first two of them also serve for standing, and 6 is the blow,
    // which goes before both.
    const walks = unit.anim.moving ? Math.floor(11 * r.t + unit.id) % 6 : Math.floor(2 * r.t + unit.id) % 2;
    if (kind === 'ward' && unit.stealth) ctx.globalAlpha = 0.7;
    if (kind === 'trap' && unit.armT > 0) ctx.globalAlpha = 0.5;
    blit(ctx, frames[isStriking ? 6 : walks]!, x, y - lift, face);
  }
  // The next unit must not inherit the paleness of this one.
  ctx.globalAlpha = 1;
}

/** Who leaps over hedges flies higher in the middle. */
function leapOf({ dash, cid, x, y }: Unit): number {
  // Half the pixels still to go, 60 at most: from 400 units on it stays at 60, with 200 left it is
  // 30, and it reaches 0 at the landing.
  return dash && cid === 'gulbarra' ? Math.min(60, Math.hypot(dash.tx - x, dash.ty - y) * Z * 0.5) : 0;
}

function fillShadow(ctx: CanvasRenderingContext2D, x: number, y: number, r: number): void {
  ctx.fillStyle = 'rgba(10,20,30,0.33)';
  ctx.beginPath();
  ctx.ellipse(x, y, r, r * 0.45, 0, 0, Math.PI * 2);
  ctx.fill();
}

function drawStars(r: Renderer, x: number, y: number, colour: string): void {
  for (let each = 0; each < 3; each++) {
    // 2.1 is close to a third of a full turn, which spreads the three stars evenly.
    const angle = r.t * 5 + each * 2.1;
    fillBox(r.ctx, colour, x + Math.cos(angle) * 12 - 1, y + Math.sin(angle) * 4, 4, 4);
  }
}

function drawShot(r: Renderer, one: Projectile, [x, y]: [number, number]): void {
  if (x < -60 || y < -60 || x > W + 60 || y > VIEW_H + 60) return;
  const { ctx } = r;
  const picture = shot(one.look);
  // Half the width serves for both directions, so pictures of shots are expected to be square.
  const half = picture.width / 2;
  // A thrown shot rises and falls like half a sine wave: 110 pixels at half its range, about 78 at
  // a quarter, and back to 0 at the end.
  const high = one.kind === 'arc' ? Math.sin(Math.min(1, one.traveled / one.range) * Math.PI) * 110 : 0;
  if (one.look === 'tongue') {
    const [fromX, fromY] = r.toScreen(one.src.x, one.src.y);
    ctx.strokeStyle = '#e86088';
    ctx.lineWidth = 6;
    ctx.beginPath();
    ctx.moveTo(fromX, fromY - 26);
    ctx.lineTo(x, y - 18);
    ctx.stroke();
  }
  ctx.save();
  ctx.translate(x, y - 18 - high);
  // Thrown things tumble by the clock. The others point somewhere: a homing shot at its target,
  // the rest along their flight.
  const spins = one.kind === 'arc' || one.look === 'heel';
  ctx.rotate(
    spins
      ? r.t * 9
      : one.kind === 'homing' && one.target
        ? Math.atan2(one.target.y - one.y, one.target.x - one.x)
        : Math.atan2(one.dy, one.dx),
  );
  ctx.drawImage(picture, -half, -half);
  ctx.restore();
}

function drawBars(r: Renderer, unit: Unit, [x, y]: [number, number], sight: Sight): void {
  if (unit.dead || unit.kind === 'trap') return;
  const { ctx } = r;
  const colour = barColour(unit, sight);
  const share = unit.hp / unit.maxHp;
  if (unit.kind === 'champ') {
    const top = y - Math.round(r.champSet(unit).top) - 16;
    const shield = unit.shields.reduce((sum, { amt }) => sum + amt, 0);
    // A shield that goes beyond full health shrinks the scale instead of leaving the bar. With 800
    // of 1000 health and a shield of 400 the whole is 1200: 32 pixels of health, then 16 of
    // shield.
    const whole = Math.max(unit.maxHp, unit.hp + shield);
    fillBox(ctx, '#000', x - 30, top - 1, 62, 10);
    fillBox(ctx, '#2c1410', x - 17, top, 48, 5);
    fillBox(ctx, colour, x - 17, top, (48 * unit.hp) / whole, 5);
    if (shield > 1) fillBox(ctx, '#e8f4ff', x - 17 + (48 * unit.hp) / whole, top, (48 * shield) / whole, 5);
    fillBox(ctx, 'rgba(255,255,255,0.35)', x - 17, top, 48 * share, 1);
    // A notch for each 250 health, a longer one at each full thousand. They use the same scale as
    // the bar, so a large shield moves them closer together.
    for (let mark = 250; mark < unit.maxHp; mark += 250)
      fillBox(ctx, 'rgba(0,0,0,0.5)', x - 17 + Math.round((48 * mark) / whole), top, 1, mark % 1000 ? 3 : 5);
    if (unit.maxMp) fillBox(ctx, '#4888ff', x - 17, top + 6, (48 * unit.mp) / unit.maxMp, 2);
    r.text(String(unit.level), x - 24, top + 7, { align: 'center', size: 9, bold: true, shadow: false });
    if (sight.names)
      r.text(unit.name, x, top - 4, {
        align: 'center',
        size: 9,
        color: unit === sight.player ? '#c0ffc8' : '#f4f0e8',
        most: 96,
      });
    const { channel } = unit.k;
    // `t` counts down, so the bar fills as the channel nears its end.
    if (channel) r.blocks.bar(x - 17, top + 11, 48, 3, 1 - channel.t / channel.max, '#80d0ff', '#101830');
    return;
  }
  // Small units and monsters at full health carry no bar unless pointed at, which keeps a crowd
  // readable.
  const isHurt = share < 0.995;
  if (unit.structure) {
    const { kind } = unit;
    const top = y - (kind === 'nexus' ? 138 : kind === 'inhib' ? 70 : 108);
    r.blocks.bar(x - 30, top, 60, 5, share, colour);
  } else if (unit.kind === 'monster') {
    if (isHurt || unit === sight.hovered)
      r.blocks.bar(x - 24, y - Math.round(unit.r * 0.62) - 20, 48, 4, share, colour);
  } else if (isHurt || unit === sight.hovered) {
    const { player } = sight;
    // One blow of the player's would finish it: that is worth gold.
    const isRipe = unit.kind === 'minion' && !!player && unit.team !== player.team && unit.hp < player.st.ad;
    r.blocks.bar(x - 11, y - 42, 22, 3, share, isRipe ? '#ffe040' : colour);
    if (isRipe) fillDisc(ctx, '#ffe040', x, y - 49, 3);
  }
}
