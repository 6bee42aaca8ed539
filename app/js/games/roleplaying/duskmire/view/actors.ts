/*
 * Draws the hero, the NPCs, the monsters and the dropped items, each at a given spot on the stage.
 * An actor's state is turned into a facing and a pose, which go on to the painters for bats,
 * beasts or upright figures, while the dead hero and some sleeping monsters become corpses.
 * Figures under the pointer or turned to stone are first put together on one shared side canvas,
 * so that light or filter falls on them as a whole.
 */
import type { Game } from '../rules/game.ts';
import { baseOf } from '../rules/items.ts';
import { cheb } from '../rules/level.ts';
import type { FloorItem, Hero, Monster, Npc } from '../rules/types.ts';
import { MONSTERS } from '../tables/monsters.ts';
import { drawBat, drawBeast, drawWings } from './beasts.ts';
import { additive, box, glow, oval, type Pen, shade } from './brush.ts';
import { humanoid } from './figures.ts';
import { itemIcon } from './icons.ts';
import { animState, bodyOf, facing, heroLook, monsterSize, people } from './looks.ts';
import type { Spot } from './measures.ts';
import type { Renderer } from './renderer.ts';
import { drawCorpse } from './things.ts';

/** Of the field in which single figures are put together. */
const asideSize = 260;

/**
 * A name in here needs a painter in the table behind drawBeast, which looks it up without a check.
 * Any figure but these and 'bat' goes to humanoid.
 */
const beastly: ReadonlySet<string> = new Set(['rat', 'slime', 'spider', 'hound', 'mushroom']);
/** What shines around those who are more than usual. */
const auras = {
  fire: 'rgba(255,100,20,.4)',
  strong: 'rgba(255,40,80,.35)',
  quick: 'rgba(80,255,160,.3)',
  stout: 'rgba(120,140,255,.35)',
};

/** Draws something whole before it is laid into the picture: with a light around it, or turned to stone. */
export function asOne(
  renderer: Renderer,
  { x, y }: Spot,
  draw: (pen: Pen) => void,
  { isLit = false, isStone = false },
): void {
  const { ctx, R, aside } = renderer;
  const { canvas } = aside;
  // Setting the size also wipes a canvas and resets its state, so it happens only when R has
  // changed.
  if (canvas.width !== asideSize * R) canvas.width = canvas.height = asideSize * R;
  // The spot lies 130 from the left and about 203 from the top of the square, as figures rise far
  // above their feet. What reaches beyond the square is cut off.
  const [left, top] = [x - asideSize / 2, y - asideSize * 0.78];
  aside.setTransform(R, 0, 0, R, 0, 0);
  aside.clearRect(0, 0, asideSize, asideSize);
  // With this shift the callback can use the same coordinates as on the stage.
  aside.translate(-left, -top);
  draw(aside);
  // Filter and shadow act on the single drawImage below. Set while the parts were drawn, they
  // would give every limb its own light over its neighbours.
  if (isStone) ctx.filter = 'grayscale(1) brightness(1.15)';
  if (isLit) {
    ctx.shadowColor = '#ffe9a0';
    // The transform does not scale a shadow's blur, so R has to be multiplied in here.
    ctx.shadowBlur = 6 * R;
  }
  ctx.drawImage(canvas, left, top, asideSize, asideSize);
  // The stage context is shared: left on, these would mark whatever is drawn next.
  ctx.shadowBlur = 0;
  ctx.shadowColor = 'transparent';
  ctx.filter = 'none';
}

export function drawHero(renderer: Renderer, hero: Hero, spot: Spot, game: { hero: Hero }): void {
  const { ctx, time } = renderer;
  // Stored before the check for death, so that it also holds for a corpse.
  renderer.heroScreen = spot;
  const look = heroLook(game);
  if (hero.dead) {
    drawCorpse(ctx, { x: hero.tx, y: hero.ty, color: look.body }, spot);
    return;
  }
  if (hero.manaShield > 0) {
    // The opacity swings between 0.2 and 0.6. The ring comes before the body, which covers part of
    // it.
    ctx.strokeStyle = `rgba(100,130,255,${0.4 + 0.2 * Math.sin(5 * time)})`;
    ctx.lineWidth = 2;
    ctx.beginPath();
    ctx.ellipse(spot.x, spot.y - 26, 20, 32, 0, 0, 2 * Math.PI);
    ctx.stroke();
  }
  const { f, back } = facing(hero);
  humanoid(ctx, spot, look, { facing: f, back, st: animState(hero, time), scale: 1.05 });
}

export function drawNpc(renderer: Renderer, npc: Npc, spot: Spot, { hero }: Game): void {
  const { ctx, time } = renderer;
  const isNear = cheb(npc, hero) < 4;
  // The column shifts the clock, so that NPCs in different columns do not sway in step.
  const st = animState(npc, time + npc.tx);
  const draw = (pen: Pen) => {
    if (npc.id === 'goose') {
      // Now and then it looks at you.
      const isLooking = time % 23 < 2.6 || (isNear && time % 7 < 1.5);
      // The goose painter takes attack as a look out of the picture: 0 is looking, −1 is not.
      const pose = { ...st, attack: isLooking ? 0 : -1 };
      drawBeast(pen, 'goose', { ...spot, scale: 0.95, facing: hero.x > npc.x ? 1 : -1, st: pose, phase: 0 }, '#fff');
      return;
    }
    // Near the hero the figure turns towards the hero. The copy leaves the direction of the NPC
    // itself as it was.
    const way = isNear ? { ...npc, dirX: hero.x - npc.x, dirY: hero.y - npc.y } : npc;
    const { f, back } = facing(way);
    const isHammering = npc.id === 'brandoc' && !isNear && time % 1.1 < 0.7;
    // A blow fills 0.7 of every 1.1 seconds: 0.35 seconds in, attack is 0.5, and for the last 0.4
    // seconds the usual pose returns.
    const pose = isHammering ? { ...st, attack: (time % 1.1) / 0.7 } : st;
    const scale = npc.id === 'tobble' ? 0.82 : 1;
    // A back is shown only near the hero; from further off the front is drawn whatever the
    // direction.
    humanoid(pen, spot, people[npc.id]!, { facing: f, back: back && isNear, st: pose, scale });
  };
  if (renderer.hover.n === npc) asOne(renderer, spot, draw, { isLit: true });
  else draw(ctx);
}

export function drawMonster(renderer: Renderer, monster: Monster, spot: Spot): void {
  const { ctx, time } = renderer;
  const kind = MONSTERS[monster.id]!;
  const scale = monsterSize(monster);
  // These sleepers end here, without aura, highlight or life bar.
  if (monster.asleep && ['skull', 'plain'].includes(kind.figure)) {
    drawCorpse(ctx, { x: monster.tx, y: monster.ty, color: kind.color }, spot);
    return;
  }
  const isStone = monster.stoneT > 0 || (monster.asleep && monster.id === 'gargoyle');
  const { f, back } = facing(monster);
  // Time 0 stops all swaying for stone. For the others uidm shifts the clock, so that a group does
  // not move as one.
  const st = animState(monster, isStone ? 0 : time + monster.uidm);
  const stance = { ...spot, scale, facing: f, st, phase: monster.uidm };
  const draw = (pen: Pen) => {
    // drawBat adds the phase to the clock itself, so it gets the plain time.
    if (kind.figure === 'bat') drawBat(pen, { ...stance, st: { ...st, time: isStone ? 0 : time } }, kind.color);
    else if (beastly.has(kind.figure)) drawBeast(pen, kind.figure, stance, kind.color);
    else {
      const wings = () => kind.wings && drawWings(pen, spot, scale, shade(kind.color, -0.35), st);
      // Seen from the front the wings lie behind the body, from the back they lie over it.
      if (!back) wings();
      const { look, head } = bodyOf(kind);
      humanoid(pen, spot, look, { facing: f, back, st, scale }, head);
      if (back) wings();
    }
  };
  // Goes straight to the stage before the body, so the filter for stone does not reach it.
  if (monster.mod) additive(ctx, () => glow(ctx, spot.x, spot.y - 22, 34, auras[monster.mod!]));
  const isLit = renderer.hover.m === monster;
  if (isLit || isStone) asOne(renderer, spot, draw, { isLit, isStone });
  else draw(ctx);
  if (monster.life < monster.maxLife) {
    const [high, wide] = [spot.y - 54 * scale, kind.boss ? 30 : 13];
    box(ctx, '#000', spot.x - wide, high, wide * 2, 4);
    // With 10 of 40 life left, the 24 inside a common bar shrink to 6. Life below 0 counts as 0,
    // since a negative width would draw to the left.
    box(ctx, '#b81818', spot.x - wide + 1, high + 1, ((wide * 2 - 2) * Math.max(0, monster.life)) / monster.maxLife, 2);
  }
}

export function drawFloorItem(renderer: Renderer, floor: FloorItem, { x, y }: Spot, isLit: boolean): void {
  const { ctx, R } = renderer;
  const { item, t } = floor;
  const base = baseOf(item);
  const isGold = base.id === 'gold';
  // The longer side comes to 21 for an item of one cell and to 30 for larger ones: one by three
  // cells gives 10 by 30.
  const k = isGold ? 0.7 : Math.min(0.75, 30 / (28 * Math.max(base.w, base.h)));
  const [w, h] = [28 * k * base.w, 28 * k * base.h];
  // While t runs from 0 to 1 the item flies in an arc, 20 high at the middle. Its shadow stays on
  // the ground.
  const bounce = t < 1 ? -20 * Math.sin(Math.PI * t) : 0;
  oval(ctx, 'rgba(0,0,0,.35)', x, y + 2, w / 2, 4);
  ctx.save();
  ctx.translate(x, y - h / 2 + bounce);
  if (!isGold && base.cls !== 'potion') ctx.rotate(0.9);
  if (isLit) {
    ctx.shadowColor = '#fff';
    ctx.shadowBlur = 8 * R;
  }
  ctx.drawImage(itemIcon(item), -w / 2, -h / 2, w, h);
  ctx.restore();
}
