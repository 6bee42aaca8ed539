/*
 * Paints one frame of the arena, from the ground upwards: land, zones, rings, standing things,
 * projectiles, night tint, fog, and last the bars and floating texts. Whatever stands on the
 * ground is first collected as a screen y with a closure, then sorted and drawn from the top of
 * the screen down, so nearer things cover farther ones. Painting a unit notes the y of its top in
 * r.tops, and the bars read it later in the same frame, so units must come before bars. The canvas
 * state is shared by all these functions, which is why opacity is put back to 1 after use.
 */
import { skinOf } from '../front/looks.ts';
import { ability, abRange } from '../rules/abilities.ts';
import type { Game } from '../rules/game.ts';
import { secretShops, type Tree } from '../rules/map.ts';
import { has, isStunned } from '../rules/query.ts';
import { isNight } from '../rules/sight.ts';
import type { Drop, Rune, Unit } from '../rules/types.ts';
import { ITEMS } from '../tables/items.ts';
import { RUNES } from '../tables/units.ts';
import type { UI } from '../ui.ts';
import { drawEffects, drawProjectile, drawZone } from './effects.ts';
import { H, hudTop, type Renderer, teamColours, W } from './renderer.ts';
import type { Anim } from './sprites.ts';
import { KX, landHeight, pasture } from './terrain.ts';

/**
 * The y is only the sorting key, in screen pixels; the closure keeps its own coordinates, so the
 * key may be shifted without moving the picture.
 */
interface Thing {
  y: number;
  draw(): void;
}

/**
 * Tests the foot point, with a margin for pictures that reach in from outside. The lower margin is
 * a fixed 120 pixels whatever the reach, because pictures rise upwards from the foot.
 */
const isOnScreen = (x: number, y: number, reach = 90) => x > -reach && x < W + reach && y > -reach && y < hudTop + 120;

/** Where a unit is seen on the screen. */
export function placeOf(r: Renderer, unit: Unit): [number, number] {
  const [x, y] = r.seen(unit);
  return [r.sx(x, y), r.sy(x, y)];
}

/**
 * A negative view team belongs to neither side: it gets no fog, and its projectiles are not
 * filtered by sight.
 */
export function drawWorld(ui: UI, game: Game, seconds: number): void {
  const r = ui.R;
  const { pen, cam } = r;
  r.sprites.begin();
  const team = ui.viewTeam();
  r.partCrowd(game, team, ui.player, seconds);
  const night = isNight(game.time) ? 1 : 0;
  // Moves towards 0 or 1 by at most a sixth per second, so a full change takes six seconds. The
  // smaller of step and remaining distance prevents overshooting: from 0.95 with a step of 0.1 it
  // lands on exactly 1.
  r.nightK += Math.sign(night - r.nightK) * Math.min(Math.abs(night - r.nightK), seconds / 6);
  pen.fillStyle = '#0a0e0c';
  pen.fillRect(0, 0, W, H);
  pen.imageSmoothingEnabled = false;
  // The camera is rounded to whole pixels so that the unsmoothed land does not shimmer. Vertical
  // zero lies half of landHeight below the top edge of the picture.
  pen.drawImage(ui.A.tex!, -Math.round(cam.x), -Math.round(cam.y) - landHeight / 2);
  for (const zone of game.zones) drawZone(r, zone);
  drawRings(ui, game);
  drawEffects(r, seconds, true);
  const things: Thing[] = [];
  for (const unit of game.units) {
    const [x, y] = placeOf(r, unit);
    if (!isOnScreen(x, y)) continue;
    // Structures stay on the map even where the team has no sight; everything else needs to be
    // shown to it.
    if (!unit.structure && !game.shows(team, unit)) continue;
    // drawUnit fades the dead by 0.6 per second, so a hero is fully transparent after about 1.67
    // seconds and nothing visible is cut off at 2.
    if (unit.dead && unit.kind === 'hero' && unit.anim.t > 2) continue;
    // The 6 added pixels sort a building as if it stood slightly nearer, so it covers units at the
    // very edge of its foot.
    things.push({ y: y + (unit.structure ? 6 : 0), draw: () => drawUnit(ui, game, unit, x, y) });
  }
  const { player } = ui;
  // Stays undefined without a living player, and then no tree turns transparent.
  const behind = player && !player.dead ? placeOf(r, player) : undefined;
  for (const tree of game.map.trees) {
    const [x, y] = [r.sx(tree.x, tree.y), r.sy(tree.x, tree.y)];
    if (isOnScreen(x, y)) things.push({ y, draw: () => drawTree(r, tree, x, y, behind) });
  }
  for (const [x, y] of secretShops) {
    const [px, py] = [r.sx(x, y), r.sy(x, y)];
    if (isOnScreen(px, py)) things.push({ y: py, draw: () => drawSprite(r, 'shop', px, py) });
  }
  const [grassX, grassY] = [r.sx(pasture.x, pasture.y), r.sy(pasture.x, pasture.y)];
  if (isOnScreen(grassX, grassY)) {
    // courier_01 has retired. He looks up now and then, to see whether they still run.
    const face = Math.sin(r.t * 0.23) > 0.7 ? 2.4 : 3.6;
    const sprite = r.sprites.get('courier', face, 'idle', Math.floor(r.t));
    things.push({
      y: grassY,
      draw: () => pen.drawImage(sprite.picture, Math.round(grassX - sprite.x), Math.round(grassY - sprite.y)),
    });
  }
  for (const rune of game.runes) things.push({ y: r.sy(rune.x, rune.y), draw: () => drawRune(r, rune) });
  for (const drop of game.drops) things.push({ y: r.sy(drop.x, drop.y), draw: () => drawDrop(ui, drop) });
  // Sorting is stable, so at equal y the order of collection decides: units first, then trees,
  // then shops.
  things.sort((a, b) => a.y - b.y);
  for (const thing of things) thing.draw();
  // Sight is tested where the projectile is now, not where its owner stands, so a shot out of the
  // dark appears once it enters lit ground.
  for (const one of game.projectiles) if (team < 0 || isLit(game, team, one.x, one.y)) drawProjectile(r, one);
  drawEffects(r, seconds, false);
  // Tinted before the bars are drawn, so night darkens the world by up to 0.26 but leaves bars and
  // texts bright.
  if (r.nightK > 0.01) {
    pen.fillStyle = `rgba(12,18,62,${0.26 * r.nightK})`;
    pen.fillRect(0, 0, W, hudTop + 20);
  }
  // A winner of 0 or more means the match is decided, and from then on the whole map is uncovered.
  if (team >= 0 && game.winner < 0) r.drawFog(game, team);
  drawBars(ui, game);
  r.drawFloats(seconds);
}

/**
 * Needs a team of 0 or more, since it indexes the sight table; the caller tests for a negative
 * team first.
 */
const isLit = (game: Game, team: number, x: number, y: number) => game.vis[team]![game.map.slotAt(x, y)] === 1;

function drawSprite(r: Renderer, model: string, x: number, y: number): number {
  const sprite = r.sprites.static(model, 1.9);
  shadow(r, x, y, 20);
  r.pen.drawImage(sprite.picture, Math.round(x - sprite.x), Math.round(y - sprite.y));
  return y + sprite.top;
}

/**
 * The given width is a radius. For 20 the ellipse is 20 by 9 and sits 4 pixels to the right of the
 * foot.
 */
function shadow({ pen }: Renderer, x: number, y: number, wide: number): void {
  pen.fillStyle = 'rgba(0,0,0,0.3)';
  pen.beginPath();
  pen.ellipse(x + wide * 0.2, y, wide, wide * 0.45, 0, 0, 2 * Math.PI);
  pen.fill();
}

function drawTree(r: Renderer, tree: Tree, x: number, y: number, hero: readonly number[] | undefined): void {
  const { pen } = r;
  if (!tree.alive) {
    pen.fillStyle = '#6a4a2c';
    pen.fillRect(x - 4, y - 7, 8, 7);
    pen.fillStyle = '#c89a60';
    pen.fillRect(x - 4, y - 9, 8, 3);
    return;
  }
  // The side of the map's diagonal picks the first number and the id one of four shapes: tree 6
  // with y above x becomes tree_0_2. Both are fixed per tree, so it looks the same in each frame.
  const model = `tree_${tree.y > tree.x ? 0 : 1}_${tree.id % 4}`;
  const sprite = r.sprites.static(model, 0.8 + (tree.id % 4));
  // The hero is covered when within 26 pixels sideways, with feet above the tree's foot but below
  // its top. A hero in front has the larger y and needs no fading.
  const hides = hero && Math.abs(hero[0]! - x) < 26 && hero[1]! < y && hero[1]! > y + sprite.top;
  shadow(r, x, y, 17);
  if (hides) pen.globalAlpha = 0.45;
  pen.drawImage(sprite.picture, Math.round(x - sprite.x), Math.round(y - sprite.y));
  pen.globalAlpha = 1;
}

/** What a unit is doing, as a movement and a picture of it. */
function animOf(unit: Unit): [Anim, number] {
  const { anim, attack, channel, casting } = unit;
  // The first match wins, so death hides a channel, and a channel hides a cast or an attack. Dying
  // stops at picture 3 after about 0.43 seconds.
  if (unit.dead) return ['die', Math.min(3, Math.floor(anim.t * 7))];
  if (channel) return ['channel', Math.floor(anim.t * 5)];
  if (casting || (anim.kind === 'cast' && anim.t < 0.3)) return ['cast', Math.min(2, Math.floor(anim.t * 8))];
  // Pictures 0 and 1 share the time up to the attack point, and 2 to 4 follow in the 0.28 seconds
  // after it. With a point of 0.4, time 0.3 gives picture 1 and time 0.55 gives picture 3.
  if (attack && !attack.isDone) return ['attack', Math.min(1, Math.floor((attack.t / attack.point) * 2))];
  if (attack && attack.t < attack.point + 0.28)
    return ['attack', Math.min(4, 2 + Math.floor((attack.t - attack.point) / 0.1))];
  // The pace follows the walking speed, so feet keep up with the ground: a speed of 380 gives ten
  // pictures a second.
  if (anim.moving) return ['walk', Math.floor(anim.t * (unit.stats.walkSpeed / 38))];
  // The id shifts the phase, so that a crowd standing still does not move in step.
  return ['idle', Math.floor(anim.t * 1.3 + unit.id * 0.4)];
}

function drawUnit(ui: UI, game: Game, unit: Unit, x: number, y: number): void {
  const r = ui.R;
  const { pen } = r;
  if (unit.structure) {
    drawBuilding(ui, game, unit, x, y);
    return;
  }
  const isHexed = unit.status.length > 0 && has(unit, 'hex');
  const model = isHexed ? 'stool' : r.modelOf(unit, (one) => skinOf(ui, one));
  const [anim, frame] = animOf(unit);
  // The heights add up, and a push follows half a sine wave that peaks at 10 pixels midway. Only
  // the picture and its top are raised; the shadow stays on the ground and so shows the height.
  const lift =
    (unit.flying ? 16 : 0) +
    (has(unit, 'cyclone') ? 34 + Math.sin(r.t * 9) * 5 : 0) +
    (unit.pushFx ? 10 * Math.sin((unit.pushFx.t / unit.pushFx.dur) * Math.PI) : 0);
  const isSpinning = unit.status.some(({ tag }) => tag === 'top_spin' || tag === 'windbag');
  const face = isSpinning ? r.t * 16 : unit.anim.face;
  const sprite = r.sprites.get(model, face, anim, frame);
  shadow(r, x, y, Math.min(26, unit.r * 0.45 + 4));
  const isHidden = unit.status.length > 0 && has(unit, 'invis');
  const isGone = unit.status.some(({ tag }) => tag === 'whirl_cuts');
  // The first matching state sets the opacity. An illusion is given away only to viewers of its
  // own team; to others it is as solid as the real one.
  pen.globalAlpha = isHidden ? 0.42 : isGone ? 0.6 : unit.illusion && ui.viewTeam() === unit.team ? 0.72 : 1;
  if (unit.dead) pen.globalAlpha = Math.max(0, 1 - unit.anim.t * 0.6);
  pen.drawImage(sprite.picture, Math.round(x - sprite.x), Math.round(y - sprite.y - lift));
  pen.globalAlpha = 1;
  const top = y + sprite.top - lift;
  // The lift is already included, so the bars rise together with a unit in the air.
  r.tops.set(unit, top);
  if (!unit.dead && unit.status.length) drawStatus(r, unit, x, y - lift, top);
}

/** What one sees of what somebody has. */
function drawStatus(r: Renderer, unit: Unit, x: number, y: number, top: number): void {
  const { pen, t } = r;
  if (isStunned(unit) && !has(unit, 'cyclone')) {
    for (let at = 0; at < 3; at++) {
      // Steps of 2.1 radians are about a third of a turn, which spaces the three sparks evenly.
      const angle = t * 5 + at * 2.1;
      pen.fillStyle = '#ffe860';
      pen.fillRect(x + Math.cos(angle) * 12 - 1.5, top - 4 + Math.sin(angle) * 4, 4, 4);
    }
  }
  const bubble = (colour: string, wide = 20) => {
    pen.strokeStyle = colour;
    pen.lineWidth = 2;
    pen.beginPath();
    pen.ellipse(x, (y + top) / 2, wide, (y - top) / 2 + 6, 0, 0, 2 * Math.PI);
    pen.stroke();
  };
  // One bubble at most for these three, in this order of precedence; the loop below adds a mark
  // for each matching status entry.
  if (has(unit, 'invuln')) bubble(`rgba(255,240,160,${0.6 + 0.3 * Math.sin(t * 8)})`);
  else if (has(unit, 'immune')) bubble('rgba(255,200,60,0.8)');
  else if (has(unit, 'absorb')) bubble('rgba(150,220,255,0.8)');
  for (const { tag, walkShare } of unit.status) {
    if (tag === 'ice_shoes' || tag === 'choir' || tag === 'cold_snap') {
      pen.fillStyle = 'rgba(180,235,255,0.75)';
      for (const dx of [-10, -3, 5]) pen.fillRect(x + dx, y - 8, 5, 9);
    } else if (tag === 'glue') {
      pen.fillStyle = 'rgba(240,205,90,0.85)';
      pen.fillRect(x - 12, y - 4, 24, 6);
    } else if (tag === 'kitchen_air') {
      for (let at = 0; at < 7; at++) {
        // Each puff runs from 0 to 1 and starts again, a seventh apart from the next. It rises,
        // grows and fades with k, so the jump back happens while it is invisible.
        const k = (t * 0.7 + at / 7) % 1;
        pen.fillStyle = `rgba(150,190,70,${0.4 * (1 - k)})`;
        pen.beginPath();
        pen.arc(x + Math.cos(at * 2.4) * 40, y + Math.sin(at * 2.4) * 18 - k * 24, 6 + k * 8, 0, 2 * Math.PI);
        pen.fill();
      }
    } else if (tag === 'madness') bubble('rgba(255,60,160,0.7)', 17);
    else if (tag === 'addressed') {
      pen.strokeStyle = '#ff5040';
      pen.lineWidth = 2;
      pen.beginPath();
      pen.arc(x, (y + top) / 2, 17 + Math.sin(t * 12) * 3, 0, 2 * Math.PI);
      pen.stroke();
    } else if (tag === 'blaze_spirit') {
      pen.fillStyle = 'rgba(255,140,40,0.8)';
      for (const dx of [-7, 4]) pen.fillRect(x + dx, y - 6 - 3 * Math.sin(t * 20 + dx), 4, 7);
    }
    if (walkShare !== undefined && walkShare < -0.1) {
      pen.fillStyle = 'rgba(140,170,255,0.5)';
      pen.fillRect(x - 8, y + 2, 16, 2);
    }
  }
}

function drawBuilding(ui: UI, game: Game, unit: Unit, x: number, y: number): void {
  const r = ui.R;
  const { pen } = r;
  if (unit.dead) {
    // Somebody will have to tidy this up.
    const size = unit.r / 70;
    // The count grows with the area: a radius of 70 gives 9 pieces, 140 gives 36.
    const count = Math.round(9 * size * size);
    for (let at = 0; at < count; at++) {
      // The square root spreads the pieces evenly instead of crowding them in the middle.
      // Positions depend only on the index, so the rubble lies still between frames.
      const away = size * Math.sqrt(at / count);
      const [dx, dy] = [Math.cos(at * 2.4) * 24 * away, Math.sin(at * 2.4) * 11 * away];
      pen.fillStyle = at % 2 ? '#6a645c' : '#8a8274';
      pen.fillRect(x + dx - 7, y + dy - 6, 13, 9);
      pen.fillStyle = 'rgba(0,0,0,0.35)';
      pen.fillRect(x + dx - 7, y + dy + 2, 13, 2);
    }
    return;
  }
  const sprite = r.sprites.static(r.modelOf(unit), 1.9);
  shadow(r, x, y, unit.r * KX * 1.9);
  pen.drawImage(sprite.picture, Math.round(x - sprite.x), Math.round(y - sprite.y));
  const top = y + sprite.top;
  r.tops.set(unit, top);
  if (unit.glyphUntil > game.time) {
    pen.strokeStyle = `rgba(160,235,255,${0.6 + 0.3 * Math.sin(r.t * 9)})`;
    pen.lineWidth = 3;
    pen.beginPath();
    pen.ellipse(x, (y + top) / 2, unit.r * 0.42, (y - top) / 2 + 6, 0, 0, 2 * Math.PI);
    pen.stroke();
  }
  // Smoke begins strictly below half health: five puffs that rise 50 pixels while fading, each a
  // fifth of a cycle apart.
  if (unit.hp < unit.maxHp * 0.5) {
    for (let at = 0; at < 5; at++) {
      const k = (r.t * 0.5 + at / 5) % 1;
      pen.fillStyle = `rgba(60,56,54,${0.5 * (1 - k)})`;
      pen.beginPath();
      pen.arc(x + Math.sin(at * 3) * 12, y + sprite.top * 0.7 - k * 50, 5 + k * 9, 0, 2 * Math.PI);
      pen.fill();
    }
  }
}

export function drawRune(r: Renderer, rune: Rune): void {
  const { pen, t } = r;
  const [x, y] = [r.sx(rune.x, rune.y), r.sy(rune.x, rune.y)];
  if (!isOnScreen(x, y)) return;
  pen.fillStyle = 'rgba(0,0,0,0.3)';
  pen.beginPath();
  pen.ellipse(x, y, 10, 4, 0, 0, 2 * Math.PI);
  pen.fill();
  const up = y - 18 - 4 * Math.sin(3 * t);
  const ball = pen.createRadialGradient(x - 3, up - 3, 1, x, up, 12);
  ball.addColorStop(0, '#ffffff');
  // A kind without an entry in the table gets a white ball instead of an error.
  ball.addColorStop(0.4, RUNES[rune.kind]?.color ?? '#ffffff');
  ball.addColorStop(1, 'rgba(0,0,0,0.2)');
  pen.fillStyle = ball;
  pen.beginPath();
  pen.arc(x, up, 10, 0, 2 * Math.PI);
  pen.fill();
  pen.strokeStyle = 'rgba(255,255,255,0.6)';
  pen.lineWidth = 1;
  pen.beginPath();
  pen.arc(x, up, 13 + 2 * Math.sin(5 * t), 0, 2 * Math.PI);
  pen.stroke();
}

export function drawDrop(ui: UI, drop: Drop): void {
  const r = ui.R;
  const { pen, t } = r;
  const [x, y] = [r.sx(drop.x, drop.y), r.sy(drop.x, drop.y)];
  pen.fillStyle = 'rgba(0,0,0,0.4)';
  pen.beginPath();
  pen.ellipse(x, y, 14, 6, 0, 0, 2 * Math.PI);
  pen.fill();
  r.icon(ui.A.icons!.item[drop.item.id], x - 11, y - 22 - 2 * Math.sin(2 * t), 22, 16);
  if (drop.item.id !== 'vowstone') return;
  pen.strokeStyle = 'rgba(255,220,120,0.8)';
  pen.lineWidth = 2;
  pen.beginPath();
  pen.arc(x, y - 14, 16 + 2 * Math.sin(4 * t), 0, 2 * Math.PI);
  pen.stroke();
}

/** Who is chosen, who is under the pointer, and how far a spell reaches. */
function drawRings(ui: UI, game: Game): void {
  const r = ui.R;
  const { pen } = r;
  // Half as high as wide, so the ring seems to lie on the ground.
  const ring = (x: number, y: number, wide: number, colour: string, width = 2) => {
    pen.strokeStyle = colour;
    pen.lineWidth = width;
    pen.beginPath();
    pen.ellipse(x, y, wide, wide / 2, 0, 0, 2 * Math.PI);
    pen.stroke();
  };
  for (const unit of [ui.player, ui.hands.selected]) {
    if (!unit || unit.dead) continue;
    ring(
      ...placeOf(r, unit),
      Math.max(13, unit.r * 0.55),
      unit === ui.player ? 'rgba(150,255,140,0.75)' : 'rgba(255,240,160,0.75)',
    );
  }
  const under = ui.hands.hovered;
  // The hovered unit may have slipped out of sight since it was picked, so visibility is asked
  // again before the ring would betray it.
  if (under && !under.dead && game.shows(ui.viewTeam(), under))
    ring(
      ...placeOf(r, under),
      Math.max(13, under.r * 0.55),
      under.team === ui.player?.team ? '#80ff80' : under.team === 2 ? '#ffe080' : '#ff7060',
    );
  const range = targetRange(ui);
  if (!range || !ui.player) return;
  const [x, y] = placeOf(r, ui.player);
  // A reach of 0, as for a scan, still gets here but leaves a ring without size, so only the area
  // at the pointer shows.
  ring(x, y, range.reach * KX * 1.41, 'rgba(160,220,255,0.6)', 1.5);
  if (range.area) ring(ui.mouse.x, ui.mouse.y, range.area * KX * 1.41, 'rgba(255,230,140,0.9)', 2);
}

function drawBars(ui: UI, game: Game): void {
  const r = ui.R;
  const team = ui.viewTeam();
  const { creepHp } = ui.options.values;
  for (const unit of game.units) {
    if (unit.dead || unit.wardHits > 0 || unit.kind === 'fountain' || !game.shows(team, unit)) continue;
    const [x, y] = placeOf(r, unit);
    if (!isOnScreen(x, y, 40) || y > hudTop + 50) continue;
    // A unit without a noted top gets its bar from a height of 40 pixels above its foot.
    const top = (r.tops.get(unit) ?? y - 40) - 8;
    // A neutral viewer has no side of his own, so team 0 takes the colour of one's own.
    const isOwn = team < 0 ? unit.team === 0 : unit.team === team;
    const colour = unit.team === 2 ? teamColours[2].bar : isOwn ? teamColours[0].bar : teamColours[1].bar;
    if (unit.kind === 'hero') heroBar(ui, unit, x, top, unit === ui.player ? '#7af060' : colour);
    else if (unit.structure || unit.kind === 'grothak') {
      if (unit.hp < unit.maxHp || unit === ui.hands.hovered)
        r.blocks.bar(x - 28, top, 56, 5, unit.hp / unit.maxHp, colour);
    } else if (creepHp && unit.hp < unit.maxHp) {
      // Marks creeps that the player's weakest hit, before any reduction, would finish: with 50
      // minimum and 10 bonus damage, 59 health turns yellow and 60 does not.
      const canEnd =
        ui.player &&
        !ui.player.dead &&
        unit.hp < ui.player.stats.dmgMin + ui.player.stats.dmgBonus &&
        unit.team !== team;
      r.blocks.bar(x - 11, top + 2, 22, 3, unit.hp / unit.maxHp, canEnd ? '#ffe060' : colour);
    }
  }
}

function heroBar(ui: UI, unit: Unit, x: number, top: number, colour: string): void {
  const r = ui.R;
  const { pen } = r;
  const left = Math.round(x - 23);
  r.blocks.bar(left, top - 4, 46, 6, unit.hp / unit.maxHp, colour);
  pen.fillStyle = 'rgba(0,0,0,0.55)';
  // A notch for each 250 health: 1000 gives notches at 250, 500 and 750, and none on the right
  // edge because the end is excluded.
  for (let health = 250; health < unit.maxHp; health += 250)
    pen.fillRect(left + Math.round((health / unit.maxHp) * 46), top - 4, 1, 6);
  // Shields of several statuses add up; entries without one count as 0. 200 against 1000 maximum
  // health covers 9.2 of the 46 pixels.
  const shield = unit.status.reduce((sum, { absorb = 0 }) => sum + absorb, 0);
  if (shield > 0) {
    pen.fillStyle = 'rgba(220,240,255,0.85)';
    pen.fillRect(left, top - 4, Math.min(46, (shield / unit.maxHp) * 46), 2);
  }
  if (unit.team === ui.viewTeam() || ui.viewTeam() < 0) {
    // The fallback of 1 avoids dividing by zero for a hero without mana.
    pen.fillStyle = '#4a80f0';
    pen.fillRect(left, top + 3, 46 * (unit.mp / (unit.maxMp || 1)), 2);
  }
  r.blocks.text(String(unit.level), left - 3, top + 2, { size: 9, bold: true, align: 'right', colour: '#ffe9a8' });
  const name = unit === ui.player ? '' : ui.words.say(unit.def.name);
  if (name) r.blocks.text(name, x, top - 8, { size: 9, align: 'center', colour: teamColours[unit.team as 0 | 1].name });
}

/**
 * Undefined means that no ring is wanted, which differs from a reach of 0.
 */
function targetRange(ui: UI): { reach: number; area: number } | undefined {
  const { player, hands } = ui;
  const { targeting } = hands;
  if (!player || !targeting) return undefined;
  if (targeting.kind === 'ability') {
    const slot = targeting.slot as number;
    const one = ability(player, slot);
    return { reach: abRange(player, slot), area: one.tgt === 'point' ? (one.v.r?.at(-1) ?? 0) : 0 };
  }
  if (targeting.kind === 'scan') return { reach: 0, area: 900 };
  if (targeting.kind === 'amove' || targeting.slot === 'tp') return undefined;
  // An empty slot is looked up as tp, so the table access finds an entry; an item without a range
  // gives 0.
  return { reach: ITEMS[player.items[targeting.slot]?.id ?? 'tp']!.range ?? 0, area: 0 };
}
