/*
 * Paints the battle on an 800 by 600 surface from the state of the view, in two passes: draw()
 * lays down the ground, the highlighted cells and the figures, and drawOver() adds texts, the turn
 * strip, the button bar and the dialogs. Later calls cover earlier ones, so their order is the
 * stacking order. While painting, buttons and hot areas are registered in view.regions with
 * callbacks into the view. The marks for the chosen place and target come from the aim's plan(),
 * so they show what a click would mean. The painter itself keeps just one cached backdrop between
 * frames.
 */
import { BT, isInside, placeOf } from '../battle/hex.ts';
import { mirrorOkay, plantOkay } from '../battle/powers.ts';
import { castOptions } from '../battle/spells.ts';
import { alive, cellsAt, isMachine, unitOf } from '../battle/stacks.ts';
import type { BattleStack } from '../rules/types.ts';
import { PLAYER_COLORS } from '../tables/constants.ts';
import { MOONS } from '../tables/moons.ts';
import { SPELLS } from '../tables/spells.ts';
import { drawImageOf, drawMoon } from '../view/art.ts';
import {
  bush,
  center,
  cornerTower,
  embers,
  HEX,
  hexPath,
  iceWall,
  paintBackdrop,
  shadow,
  standing,
  wallRow,
} from '../view/battle-art.ts';
import type { Sprite } from '../view/figures.ts';
import { wrap } from '../view/font.ts';
import { INK, type Surface } from '../view/surface.ts';
import type { BattleView } from './battle-view.ts';
import { effectsOf, statsOf, traitsOf } from './battle-words.ts';

type Pen = CanvasRenderingContext2D;

/**
 * Each entry is an id, a label and a help text, and its position here fixes its place in the bar.
 * The literal ids go to view.press() and view.enabled(), and are compared with the aim's mode to
 * light a button.
 */
const buttons = [
  ['wait', 'Ждать', 'Отряд сходит позже, в этом же раунде. [W]'],
  ['defend', 'Оборона', 'Стойкость +30 % до своего хода. Горячие остывают. [D]'],
  ['cast', 'Чары', 'Герой колдует раз за раунд, отряд при этом хода не теряет. [C]'],
  ['skill', 'Умение', 'То, что умеет только этот отряд. [S]'],
  ['alarm', 'Набат', 'Набат или аркан. [A]'],
  ['order', 'Приказ', 'Приказ героя: каждый один раз за бой. [O]'],
  ['quick', 'Быстрый бой', 'Компьютер довоюет за обоих. [Q]'],
  ['flee', 'Бежать', 'Герой уйдёт, войско погибнет.'],
  ['ransom', 'Откуп', 'Герой заплатит и уйдёт с войском.'],
  ['speed', 'Скорость', 'Как быстро показывать бой. [Пробел]'],
  ['menu', 'Меню', 'Настройки, помощь, выход. [Escape]'],
] as const;

/** Paints the battle screen; it decides nothing. */
export class BattlePainter {
  private readonly view: BattleView;
  /**
   * The last painted ground with the key it was painted for.
   */
  private backdrop: { key: string; picture: HTMLCanvasElement } | null = null;

  constructor(view: BattleView) {
    this.view = view;
  }

  draw(g: Surface): void {
    const { ctx } = g;
    ctx.drawImage(this.ground(), 0, 0);
    this.drawCells(ctx);
    this.drawStanding(g);
  }

  drawOver(g: Surface): void {
    this.drawFloats(g);
    this.drawTurns(g);
    this.drawBar(g);
    this.drawBanner(g);
    const { view } = this;
    // The hint and the outcome empty the regions, so they have to come after the strip and the bar
    // that fill them.
    if (view.deploying) this.drawDeploying(g);
    if (view.info) this.drawInfo(g, view.info);
    if (view.hint) this.drawHint(g, view.hint);
    if (view.outcome) this.drawOutcome(g);
  }

  /** Painted anew when planks fall. */
  private ground(): HTMLCanvasElement {
    const { battle } = this.view;
    // The key changes when the ground differs or when a battle on a deck reaches round
    // BT.deckPlanks, so the backdrop is not repainted for every frame.
    const key = `${battle.ground} ${battle.deck && battle.round >= BT.deckPlanks}`;
    if (this.backdrop?.key !== key) this.backdrop = { key, picture: paintBackdrop(battle) };
    return this.backdrop.picture;
  }

  // ── Ground ──

  private fill(pen: Pen, c: number, r: number, colour: string, inset = 1): void {
    // The default inset keeps a filled cell just inside its outline; an inset of 0 lets neighbours
    // join, as shallow water does.
    hexPath(pen, c, r, inset);
    pen.fillStyle = colour;
    pen.fill();
  }

  private drawCells(pen: Pen): void {
    const { view } = this;
    const { battle } = view;
    const { mouse } = view.aim;
    pen.strokeStyle = 'rgba(0,0,0,0.13)';
    pen.lineWidth = 1;
    for (let r = 0; r < BT.rows; r++)
      for (let c = 0; c < BT.cols; c++) {
        hexPath(pen, c, r);
        pen.stroke();
      }
    if (battle.shallow) for (const [c, r] of battle.shallow.cells) this.fill(pen, c, r, 'rgba(60,140,200,0.42)', 0);
    // While deploying, the band and its marks replace all the highlights of a turn.
    if (view.deploying) {
      this.drawBand(pen);
      return;
    }
    const stack = view.mine();
    // Without a stack of the player's to act, during an animation or after the end, the bare field
    // is enough.
    if (!stack || !view.isIdle || view.outcome) return;
    if (view.aim.mode === 'order' && !isMachine(stack)) {
      // Uses the cached reach and the same test for steps above 0 as plan(), so the lit cells are
      // ones a click would accept.
      const ways = view.aim.reachNow(stack);
      for (const cell of ways.order)
        if (ways.steps[cell]! > 0) this.fill(pen, ...placeOf(cell), 'rgba(255,246,200,0.3)');
    }
    if (view.aim.mode === 'spell') this.drawAims(pen);
    if (view.aim.mode === 'skill' || view.aim.mode === 'alarm')
      for (const target of view.aim.skill(stack)?.targets ?? [])
        for (const [c, r] of cellsAt(target, target.c, target.r)) this.fill(pen, c, r, 'rgba(255,220,90,0.35)');
    // The sine swings the opacity between 0.2 and 0.5.
    const pulse = 0.35 + Math.sin(view.stage.time * 5) * 0.15;
    for (const [c, r] of cellsAt(stack, stack.c, stack.r)) this.fill(pen, c, r, `rgba(255,224,96,${pulse})`);
    const plan = view.aim.plan(mouse.cell);
    // The back of a wide stack may hang over the edge, hence the check for each cell.
    if (plan?.spot)
      for (const [c, r] of cellsAt(stack, plan.spot.c, plan.spot.r))
        if (isInside(c, r)) this.fill(pen, c, r, 'rgba(110,230,110,0.45)');
    if (plan?.target)
      for (const [c, r] of cellsAt(plan.target, plan.target.c, plan.target.r))
        this.fill(pen, c, r, 'rgba(240,70,50,0.42)');
  }

  private drawAims(pen: Pen): void {
    const { view } = this;
    const spell = SPELLS[view.aim.spell!]!;
    // Spells aimed at stacks mark everyone they may hit, and the first choice of a swap turns
    // white. Spells aimed at the ground show just the cells under the pointer, drawn below.
    if (spell.aim !== 'cell' && spell.aim !== 'free') {
      for (const { target } of castOptions(view.battle, spell, view.player)) {
        // Relies on a stack's id being its index in battle.stacks, as the turn strip does.
        const stack = view.battle.stacks[target!]!;
        for (const [c, r] of cellsAt(stack, stack.c, stack.r))
          this.fill(pen, c, r, stack.id === view.aim.spellFirst ? 'rgba(255,255,255,0.5)' : 'rgba(170,140,255,0.42)');
      }
    }
    for (const [c, r] of view.aim.spellCells) this.fill(pen, c, r, 'rgba(190,160,255,0.45)');
  }

  private drawBand(pen: Pen): void {
    const { view } = this;
    const { battle, player, side } = view;
    // The number of columns the hero may use for placing; 0 without a hero leaves the band empty.
    const band = side.hero?.tactics ?? 0;
    for (let r = 0; r < BT.rows; r++)
      for (let c = 0; c < BT.cols; c++) {
        // With a band of 2, player 0 owns columns 0 and 1 and the other player the last two. In
        // plant mode plantOkay() decides instead.
        const isOwn = player === 0 ? c < band : c >= BT.cols - band;
        if (view.aim.mode === 'plant' ? plantOkay(battle, player, c, r) : isOwn)
          this.fill(pen, c, r, view.aim.mode === 'plant' ? 'rgba(90,220,90,0.2)' : 'rgba(120,170,255,0.22)');
      }
    if (view.picked)
      for (const [c, r] of cellsAt(view.picked, view.picked.c, view.picked.r))
        this.fill(pen, c, r, 'rgba(255,224,96,0.5)');
    if (view.aim.mode === 'mirror')
      for (const stack of alive(battle))
        if (mirrorOkay(battle, player, stack))
          for (const [c, r] of cellsAt(stack, stack.c, stack.r)) this.fill(pen, c, r, 'rgba(200,240,255,0.4)');
    const { cell } = view.aim.mouse;
    if (cell) this.fill(pen, ...cell, 'rgba(255,255,255,0.25)');
  }

  // ── Whoever and whatever stands there, from back to front ──

  private drawStanding(g: Surface): void {
    const { ctx } = g;
    const { view } = this;
    const { battle } = view;
    // Everything is collected with a depth first and drawn after sorting, because obstacles, walls
    // and stacks must cover each other by their place on the field and not by their kind.
    const things: { y: number; draw: () => void }[] = [];
    // A missing look counts as 0. Look 3 is sorted as if it stood 60 pixels further back, so that
    // figures near it are drawn over it.
    for (const [c, r, look = 0] of battle.obstacles)
      things.push({
        y: center(c, r)[1] - (look === 3 ? 60 : 2),
        draw: () => standing(ctx, c, r, look, view.battle.ground),
      });
    // The small offsets settle the order within one cell: embers at -3 lie behind, walls of ice
    // and bushes at +3 stand in front.
    for (const { c, r, brush, wall } of battle.temp)
      things.push({
        y: center(c, r)[1] + 3,
        draw: () => (wall ? iceWall(ctx, c, r) : bush(ctx, c, r, brush === view.player)),
      });
    for (const { cells } of battle.zones)
      for (const [c, r] of cells)
        things.push({ y: center(c, r)[1] - 3, draw: () => embers(ctx, c, r, view.stage.time) });
    if (battle.siege) {
      // Each row of a wall piece is an entry of its own, so a figure can stand behind one row and
      // in front of the next.
      const { siege } = battle;
      for (const piece of siege.pieces)
        for (const r of piece.rows)
          things.push({ y: center(siege.col, r)[1], draw: () => wallRow(ctx, siege.col, r, piece, siege.faction) });
      // The towers are pushed after the wall rows; as the sort is stable, they cover the wall at
      // equal depth.
      if (siege.towers > 0)
        for (const r of [0, BT.rows - 1])
          things.push({ y: center(siege.col, r)[1], draw: () => cornerTower(ctx, siege.col, r, siege.faction) });
    }
    // Visibility goes by the stage's alpha and not by the count, so a stack that has died can
    // still be seen while it fades.
    for (const stack of battle.stacks) {
      const vis = view.stage.vis[stack.id];
      if (vis && vis.alpha > 0) things.push({ y: vis.y, draw: () => this.drawStack(g, stack) });
    }
    things.sort((a, b) => a.y - b.y);
    for (const thing of things) thing.draw();
    // A second pass, so that no figure hides the number of another.
    for (const stack of battle.stacks) if ((view.stage.vis[stack.id]?.alpha ?? 0) > 0.6) this.drawCount(g, stack);
  }

  private drawStack({ ctx }: Surface, stack: BattleStack): void {
    const { view } = this;
    const vis = view.stage.vis[stack.id]!;
    const unit = unitOf(stack);
    // Flips between frames 0 and 1, shifted by id so that stacks do not breathe in step: at time
    // 1, stack 0 gets floor(1.6) % 2 = 1 and stack 2 gets floor(2.34) % 2 = 0.
    const breath = Math.floor(view.stage.time * 1.6 + stack.id * 0.37) % 2;
    const sprite = view.ui.figures.get(stack.unit, vis.move, vis.move === 'stand' ? breath : vis.frame);
    // Side 1 faces left by default, and being turned reverses either side.
    const looksLeft = (stack.side === 1) !== vis.turned;
    const y = vis.y + 12;
    if (vis.move !== 'fall') shadow(ctx, vis.x, y, unit.wide ? 38 : 20);
    ctx.globalAlpha = vis.alpha * (stack.phantom ? 0.62 : 1);
    putSprite(ctx, sprite, vis.x + vis.dx, y, looksLeft);
    // Drawing the sprite again in 'lighter' mode adds its colours to themselves. The mode and the
    // opacity must be put back, since everything else uses the same context.
    if (vis.flash > 0) {
      ctx.globalCompositeOperation = 'lighter';
      ctx.globalAlpha = vis.flash * 0.6;
      putSprite(ctx, sprite, vis.x + vis.dx, y, looksLeft);
      ctx.globalCompositeOperation = 'source-over';
    }
    ctx.globalAlpha = 1;
  }

  /** How many there are, in the colour of their side, with signs of what lies on them. */
  private drawCount(g: Surface, stack: BattleStack): void {
    const { ctx } = g;
    const { view } = this;
    if (isMachine(stack)) return;
    const vis = view.stage.vis[stack.id]!;
    // Takes the count the stage shows, which may differ from the stack's own.
    const text = String(vis.count);
    const width = g.measure(text, { bold: true }) + 9;
    // The plate is shifted by 10 pixels towards the enemy's side.
    const x = Math.round(vis.x - width / 2 + (stack.side === 0 ? 10 : -10));
    const y = Math.round(vis.y + 8);
    ctx.fillStyle = '#0c0806';
    ctx.fillRect(x, y, width, 14);
    ctx.fillStyle = PLAYER_COLORS[view.show.colors?.[stack.side] ?? stack.side]!;
    ctx.fillRect(x + 1, y + 1, width - 2, 12);
    ctx.fillStyle = 'rgba(255,255,255,0.25)';
    ctx.fillRect(x + 1, y + 1, width - 2, 1);
    g.text(text, x + width / 2, y + 7, { align: 'center', bold: true, color: '#ffffff' });
    // One small square for each effect, coloured by whether it is bad. Effects with an until above
    // 9000 get none and leave no gap.
    let mark = x;
    for (const { bad, until } of stack.fx) {
      if (until > 9000) continue;
      ctx.fillStyle = '#0c0806';
      ctx.fillRect(mark, y - 6, 6, 6);
      ctx.fillStyle = bad ? '#c878ff' : '#78e888';
      ctx.fillRect(mark + 1, y - 5, 4, 4);
      mark += 6;
    }
    if (stack.waited) g.text('…', x + width + 2, y + 4, { bold: true });
    // One dot per point of heat, brighter from the fifth on: a heat of 5 shows four orange dots
    // and a yellow one.
    for (let heat = 0; heat < stack.heat; heat++) {
      ctx.fillStyle = heat > 3 ? '#ffe060' : '#ff7020';
      ctx.fillRect(x + heat * 4, y + 14, 3, 3);
    }
    for (let star = 0; star < stack.stars; star++) starMark(ctx, x + star * 7, y - 14);
  }

  private drawFloats(g: Surface): void {
    for (const { id, text, color, t, dur } of this.view.stage.floats) {
      const vis = this.view.stage.vis[id];
      if (!vis) continue;
      // Full opacity until a third of a time unit is left, then fading: with 0.1 left it is 0.3.
      g.ctx.globalAlpha = Math.min(1, (dur - t) * 3);
      // Keeps the centred text away from both edges of the 800 pixel screen.
      const x = Math.max(60, Math.min(740, vis.x));
      const y = vis.y - 44 - t * 24;
      g.text(text, x + 1, y, { align: 'center', bold: true, color: '#140c08' });
      g.text(text, x, y, { align: 'center', bold: true, color });
      g.ctx.globalAlpha = 1;
    }
  }

  // ── Around the field ──

  private drawTurns(g: Surface): void {
    const { view } = this;
    const { ctx } = g;
    g.panel(0, 0, 800, 46, 'plate');
    const moon = MOONS.find(({ id }) => id === view.battle.moon?.id);
    g.text(`Раунд ${view.battle.round}`, 10, 16, { bold: true, color: INK.gold });
    if (moon) {
      drawMoon(ctx, moon, 10, 25, 16);
      g.text(moon.name, 30, 33, { size: 10, color: INK.quiet });
    }
    let x = 118;
    let { round } = view.battle;
    view.turns.forEach(({ id, round: turn }, at) => {
      // Where the round changes, a bar and the new number take 12 pixels. That is why x is carried
      // along and not worked out from the index.
      if (turn !== round) {
        round = turn;
        ctx.fillStyle = '#a8843c';
        ctx.fillRect(x, 5, 2, 36);
        g.text(turn, x + 6, 10, { size: 10, color: INK.quiet });
        x += 12;
      }
      const stack = view.battle.stacks[id];
      // A slot takes 38 pixels, so one that starts after 760 would run over the edge. Without a
      // divider the slots start at 118, 158 and so on up to 758.
      if (!stack || x > 760) return;
      ctx.fillStyle = PLAYER_COLORS[view.show.colors?.[stack.side] ?? stack.side]!;
      ctx.fillRect(x, 4, 38, 38);
      ctx.fillStyle = at === 0 && view.battle.active === id ? '#5c5020' : '#201c34';
      ctx.fillRect(x + 2, 6, 34, 34);
      // The clip keeps a sprite wider than its frame from spilling into the next slot; restore()
      // undoes it along with the scaling.
      ctx.save();
      ctx.beginPath();
      ctx.rect(x + 2, 6, 34, 34);
      ctx.clip();
      const sprite = view.ui.figures.get(stack.unit);
      // Shrinks tall sprites to 40 pixels and leaves small ones as they are: a height of 80 gives
      // 0.5. The negative horizontal scale below mirrors side 1.
      const scale = Math.min(1, 40 / sprite.picture.height);
      ctx.imageSmoothingEnabled = true;
      ctx.translate(x + 19, 38);
      ctx.scale(stack.side === 0 ? scale : -scale, scale);
      ctx.drawImage(sprite.picture, -sprite.x, -sprite.y);
      ctx.imageSmoothingEnabled = false;
      ctx.restore();
      if (!isMachine(stack))
        g.text(view.stage.vis[id]?.count ?? stack.count, x + 36, 36, { size: 10, align: 'right', color: '#ffffff' });
      const under = view.aim.stackUnder(view.aim.mouse.cell);
      // Links strip and field both ways: pointing at a stack on the field frames its slot, and
      // pointing at a slot also outlines the stack's cells.
      if (under === stack || view.regions.hot === `turn${at}`) {
        ctx.strokeStyle = '#ffe080';
        ctx.lineWidth = 2;
        ctx.strokeRect(x + 1, 5, 36, 36);
        ctx.lineWidth = 1;
        if (under !== stack) {
          for (const [c, r] of cellsAt(stack, stack.c, stack.r)) {
            hexPath(ctx, c, r, 1);
            ctx.strokeStyle = '#ffe080';
            ctx.stroke();
          }
        }
      }
      // The id goes by the place in the strip, not by the stack, because a strip that spans rounds
      // can hold one stack twice.
      view.regions.add({
        id: `turn${at}`,
        x,
        y: 4,
        w: 38,
        h: 38,
        act: () => view.tellOf(stack),
        info: () => [unitOf(stack).many, at === 0 ? 'Ходят сейчас' : `Ходят ${at + 1}-ми`],
      });
      x += 40;
    });
  }

  private drawBar(g: Surface): void {
    const { view } = this;
    g.panel(0, HEX.field, 800, 600 - HEX.field, 'plate');
    const { hero } = view.side;
    // A hero without a portrait id, or no hero at all, gets a flag of the same size in the
    // player's colour.
    if (hero?.hid) drawImageOf(g.ctx, `hero/${hero.hid}`, 8, 504, 64, 64);
    else drawFlag(g.ctx, 8, 504, PLAYER_COLORS[view.show.colors?.[view.player] ?? view.player]!);
    if (hero) g.text(`Мана ${hero.mana ?? 0}`, 40, 580, { align: 'center', size: 10, color: INK.magic });
    else g.text('без героя', 40, 580, { align: 'center', size: 10, color: INK.quiet });
    // drawDeploying() puts its own buttons in this space.
    if (view.deploying) return;
    buttons.forEach(([id, label, about], at) => {
      // Four buttons to a row: number 5 lands in column 1 of row 1, at 168 and 533.
      const [x, y] = [80 + (at % 4) * 88, 502 + Math.floor(at / 4) * 31];
      const stack = view.mine();
      // The skill button is named after what the acting stack can do, the alarm button changes for
      // saddled units, and the speed button shows its factor.
      const name =
        id === 'skill' && stack
          ? (view.aim.skill(stack)?.label ?? label)
          : id === 'alarm' && stack && unitOf(stack).saddle
            ? 'Аркан'
            : id === 'speed'
              ? `Скорость ×${view.ui.speed}`
              : label;
      view.regions.button(g, id, name, [x, y, 85, 28], () => view.press(id), {
        off: !view.enabled(id),
        on: view.aim.mode === id,
        info: () => [name, about],
      });
    });
    const [x, y] = [438, 502];
    g.ctx.fillStyle = 'rgba(6,4,10,0.55)';
    g.ctx.fillRect(x, y, 354, 90);
    // The latest six messages, with the newest at the bottom and brighter.
    view.stage.log.slice(-6).forEach((line, at, list) => {
      const isLast = at === list.length - 1;
      g.text(fitted(g, line, 342), x + 6, y + 9 + at * 14.5, { size: 10, color: isLast ? INK.text : INK.quiet });
    });
  }

  private drawBanner(g: Surface): void {
    const { banner } = this.view.stage;
    if (!banner) return;
    const share = banner.t / banner.dur;
    // Fades in over the first 15 % of its time and out over the last 25 %: at a share of 0.9 the
    // opacity is 0.4.
    g.ctx.globalAlpha = share < 0.15 ? share / 0.15 : share > 0.75 ? (1 - share) / 0.25 : 1;
    const width = g.measure(banner.text, { size: 20, serif: true }) + 60;
    g.ctx.fillStyle = 'rgba(10,6,14,0.6)';
    g.ctx.fillRect(400 - width / 2, 84, width, 34);
    g.ctx.fillStyle = '#a8843c';
    g.ctx.fillRect(400 - width / 2, 84, width, 1);
    g.ctx.fillRect(400 - width / 2, 117, width, 1);
    g.text(banner.text, 400, 101, { align: 'center', serif: true, size: 20, color: banner.color });
    g.ctx.globalAlpha = 1;
  }

  private drawDeploying(g: Surface): void {
    const { view } = this;
    const { side } = view;
    // Lists a step only if the hero's tactics or the remaining plants or mirrors allow it. The
    // cast is needed because the spread arrays lose their pair type.
    const steps = [
      ...((side.hero?.tactics ?? 0) > 0 ? [['order', 'Расставить']] : []),
      ...((side.plantLeft ?? 0) > 0 ? [['plant', `Посадить: ${side.plantLeft}`]] : []),
      ...((side.mirrorLeft ?? 0) > 0 ? [['mirror', `Отразить: ${side.mirrorLeft}`]] : []),
    ] as ['order' | 'plant' | 'mirror', string][];
    view.regions.button(g, 'fight', 'К бою!', [80, 506, 130, 40], () => view.beginFight());
    steps.forEach(([mode, label], at) => {
      // The void keeps the callback from returning the assigned mode.
      view.regions.button(g, mode, label, [216 + at * 118, 506, 112, 28], () => void (view.aim.mode = mode), {
        on: view.aim.mode === mode,
      });
    });
    const words = {
      order: 'Щёлкните отряд, потом клетку в синей полосе.',
      plant: 'Щёлкните клетку: вырастет куст, в котором вас не видно.',
      mirror: 'Щёлкните отряд: рядом встанет его отражение.',
    } as const;
    const isReady = steps.length === 0;
    // The mode may be one without words here, which gives an empty line.
    g.text(isReady ? 'Всё на местах.' : (words[view.aim.mode as 'order'] ?? ''), 80, 566, { color: INK.text });
    if (!isReady) g.text('Что останется, герой расставит сам.', 80, 582, { size: 10, color: INK.quiet });
  }

  private drawHint(g: Surface, text: string): void {
    const { view } = this;
    const lines = wrap('text', text, 420);
    const height = 62 + lines.length * 16;
    const y = 128;
    // Drops all regions beneath and lays one without an action over the whole screen; the button
    // is added afterwards, so it is the one thing left to press.
    view.regions.clear();
    view.regions.add({ id: 'hint', x: 0, y: 0, w: 800, h: 600 });
    g.panel(160, y, 480, height, 'paper');
    lines.forEach((line, at) => {
      g.text(line, 190, y + 24 + at * 16, { color: '#3a2410', flat: true });
    });
    view.regions.button(g, 'fine', 'Понятно', [345, y + height - 36, 110, 25], () => view.dismissHint());
  }

  private drawInfo(g: Surface, stack: BattleStack): void {
    const { view } = this;
    const unit = unitOf(stack);
    const traits = traitsOf(unit);
    const effects = effectsOf(view.battle, stack);
    const about = wrap('small', unit.about, 360);
    // Traits and effects share the right column, with one more row for the gap between them. At
    // least 8 rows are kept for the figures on the left and the picture.
    const rows = Math.max(8, traits.length + effects.length + (effects.length ? 1 : 0));
    // With 4 traits, 6 effects and 3 lines of text this is 78 + 11 * 15 + 3 * 13 = 282, which puts
    // the top at 149. The top never goes above 50, below the turn strip.
    const height = 78 + rows * 15 + about.length * 13;
    const [x, y] = [196, Math.max(50, Math.round(290 - height / 2))];
    g.panel(x, y, 408, height);
    g.text(`${unit.many}: ${stack.count}`, 400, y + 22, { serif: true, align: 'center', color: INK.gold });
    if (stack.borrowed > 0)
      g.text(`Уйдут после боя: ${stack.borrowed}`, 400, y + 38, { size: 10, align: 'center', color: INK.magic });
    const sprite = view.ui.figures.get(stack.unit);
    g.ctx.fillStyle = 'rgba(90,130,70,0.35)';
    g.ctx.fillRect(x + 16, y + 48, 92, 108);
    // Fits the picture into its box but enlarges it by 1.6 at most: a sprite 48 high and 40 wide
    // could grow twofold and still gets 1.6.
    putSprite(
      g.ctx,
      sprite,
      x + 62,
      y + 146,
      false,
      Math.min(1.6, 96 / sprite.picture.height, 88 / sprite.picture.width),
    );
    statsOf(view.battle, stack).forEach(([label, value], at) => {
      g.text(label, x + 120, y + 54 + at * 15, { size: 10, color: INK.quiet });
      g.text(value, x + 250, y + 54 + at * 15, { size: 10, align: 'right' });
    });
    traits.forEach((line, at) => {
      g.text(fitted(g, line, 140), x + 262, y + 54 + at * 15, { size: 10, color: INK.gold });
    });
    effects.forEach((line, at) => {
      g.text(fitted(g, line, 140), x + 262, y + 62 + (traits.length + at) * 15, { size: 10, color: INK.magic });
    });
    // Counted up from the lower edge, so the last line keeps its margin however many there are.
    about.forEach((line, at) => {
      g.text(line, x + 22, y + height - 14 - (about.length - 1 - at) * 13, { size: 10, color: INK.text });
    });
  }

  private drawOutcome(g: Surface): void {
    const { view } = this;
    const { ctx } = g;
    const outcome = view.outcome!;
    ctx.fillStyle = 'rgba(5,7,15,0.55)';
    ctx.fillRect(0, 0, 800, 600);
    // Whatever was registered before must not be pressed through the veil.
    view.regions.clear();
    view.regions.add({ id: 'veil', x: 0, y: 0, w: 800, h: 600 });
    const [x, y, w, h] = [110, 60, 580, 460];
    g.panel(x, y, w, h);
    const fled = outcome.fled?.side === view.player;
    // The order matters: the player's own flight comes before any result, a winner of -1 means
    // nobody, and hasWon is asked before the winner, so that a fight won with its goal missed gets
    // a title of its own.
    const title = fled
      ? 'Герой ушёл с поля'
      : outcome.winner === -1
        ? 'Никто не победил'
        : view.hasWon
          ? 'Победа'
          : view.show.goal && outcome.winner === view.player
            ? 'Победа, да не та'
            : 'Поражение';
    g.text(title, 400, y + 34, { serif: true, size: 28, align: 'center', color: view.hasWon ? INK.gold : INK.bad });
    const { goal } = view.show;
    const told = goal
      ? `${goal.text}: ${view.hasWon ? 'сделано' : 'не вышло'}`
      : `${view.show.name} · раундов: ${outcome.round}`;
    g.text(told, 400, y + 60, { align: 'center', color: INK.quiet });
    for (const side of [0, 1] as const) this.drawLosses(g, side, x + 20 + side * 276, y + 82);
    const tale = view.show.tale?.(outcome);
    if (tale) {
      const lines = wrap('text', tale, w - 80);
      g.panel(x + 20, y + h - 132, w - 40, 78, 'paper');
      // The paper is 78 pixels high, so it shows four lines of 16 and leaves out the rest.
      lines.slice(0, 4).forEach((line, at) => {
        g.text(line, x + 40, y + h - 116 + at * 16, { color: '#3a2410', flat: true });
      });
    }
    view.regions.button(g, 'on', 'Дальше', [410, y + h - 42, 130, 28], () => view.leave());
    if (view.show.replay)
      view.regions.button(g, 'again', 'Ещё раз', [260, y + h - 42, 130, 28], () => view.show.replay!());
  }

  private drawLosses(g: Surface, side: 0 | 1, x: number, y: number): void {
    const { view } = this;
    const outcome = view.outcome!;
    g.text(side === view.player ? 'Наши' : 'Враги', x + 6, y + 8, {
      bold: true,
      color: PLAYER_COLORS[view.show.colors?.[side] ?? side]!,
    });
    g.text('пало', x + 200, y + 8, { size: 10, align: 'right', color: INK.quiet });
    g.text('осталось', x + 258, y + 8, { size: 10, align: 'right', color: INK.quiet });
    // Nine rows at most, to stay within the panel.
    outcome.lost[side].slice(0, 9).forEach(({ unit, lost, left }, at) => {
      const line = y + 28 + at * 19;
      g.text(fitted(g, unitOf({ unit }).many, 140), x + 6, line, { color: left > 0 ? INK.text : INK.quiet });
      g.text(lost, x + 200, line, { align: 'right', color: lost > 0 ? INK.bad : INK.quiet });
      g.text(left, x + 258, line, { align: 'right', color: left > 0 ? INK.good : INK.quiet });
      if (outcome.stars[side].includes(unit)) starMark(g.ctx, x + 150, line - 3);
    });
    // Placed below the rows that were really drawn: 3 of them put it at y + 34 + 57, and more than
    // nine count as nine.
    g.text(`Опыт: ${outcome.xp[side]}`, x + 6, y + 34 + Math.min(9, outcome.lost[side].length) * 19, {
      size: 10,
      color: INK.magic,
    });
  }
}

/** A text that is too long ends in an ellipsis. */
export function fitted(g: Surface, text: string, width: number): string {
  if (g.measure(text, { size: 10 }) <= width) return text;
  let short = text;
  // Cuts one character at a time but keeps at least one, so in a very narrow space the result may
  // still be too wide. Spaces before the ellipsis are trimmed.
  while (short.length > 1 && g.measure(`${short}…`, { size: 10 }) > width) short = short.slice(0, -1);
  return `${short.trimEnd()}…`;
}

/**
 * The sprite's own x and y mark its anchor point, and left and foot say where that point lands on
 * the surface.
 */
export function putSprite(
  pen: Pen,
  { picture, x, y }: Sprite,
  left: number,
  foot: number,
  isFlipped: boolean,
  scale = 1,
): void {
  // The common case needs no transformation and snaps to whole pixels.
  if (!isFlipped && scale === 1) {
    pen.drawImage(picture, Math.round(left - x), Math.round(foot - y));
    return;
  }
  pen.save();
  // Moving to the anchor before scaling makes the mirror image turn around the anchor; the other
  // way round the sprite would land elsewhere.
  pen.translate(Math.round(left), Math.round(foot));
  pen.scale(isFlipped ? -scale : scale, scale);
  pen.drawImage(picture, -x, -y);
  pen.restore();
}

/** A small star of five points. */
export function starMark(pen: Pen, x: number, y: number): void {
  pen.fillStyle = '#ffe060';
  pen.beginPath();
  // Ten corners, starting at the top, alternate between radius 3.4 for the points and 1.4 for the
  // notches. The centre lies at x + 3 and y + 3, and fill() closes the shape by itself.
  for (let at = 0; at < 10; at++) {
    const angle = (at / 10) * 2 * Math.PI - Math.PI / 2;
    const radius = at % 2 ? 1.4 : 3.4;
    pen.lineTo(x + 3 + Math.cos(angle) * radius, y + 3 + Math.sin(angle) * radius);
  }
  pen.fill();
}

/**
 * A dark square with a pole and a waving cloth; the two curves run alike so that the upper and
 * lower edges seem to wave together.
 */
function drawFlag(pen: Pen, x: number, y: number, colour: string): void {
  pen.fillStyle = '#161226';
  pen.fillRect(x, y, 64, 64);
  pen.fillStyle = '#6a4a2c';
  pen.fillRect(x + 18, y + 8, 3, 50);
  pen.fillStyle = colour;
  pen.beginPath();
  pen.moveTo(x + 21, y + 10);
  pen.quadraticCurveTo(x + 36, y + 4, x + 54, y + 14);
  pen.lineTo(x + 54, y + 36);
  pen.quadraticCurveTo(x + 36, y + 26, x + 21, y + 34);
  pen.fill();
}
