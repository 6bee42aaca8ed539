/*
 * Draws one hero on a fixed 800 by 600 screen and turns mouse and keys into moves of his troops
 * and artefacts. A draw clears the regions and registers them again, so a pointer event is
 * answered from what the last draw laid out. Stacks are carried by `Hands` and artefacts by
 * `Gear`; what they hold outlives the single event, and drawing, going back and leaving all look
 * at it. Accepted army moves and artefact drops raise `state.ver`. The parent owns the state and
 * is shown again on leaving.
 */
import type { Shell } from '../front/shell.ts';
import { drawTip, Regions, type View } from '../front/views.ts';
import type { MoveOptions } from '../rules/armies.ts';
import { dismiss } from '../rules/fights.ts';
import * as Heroes from '../rules/heroes.ts';
import * as Holdings from '../rules/holdings.ts';
import type { ArtPlace, GameEvent, GameState, Hero } from '../rules/types.ts';
import { ART_SLOTS } from '../tables/artifacts.ts';
import { HERO, XP_TABLE } from '../tables/constants.ts';
import { CLASSES } from '../tables/factions.ts';
import { PERKS, RANKS, SKILLS, TALENTS, tellSkill } from '../tables/skills.ts';
import { tellSpeciality } from '../tables/tell-speciality.ts';
import { drawImageOf, image } from '../view/art.ts';
import { wrap } from '../view/font.ts';
import { INK, type Surface } from '../view/surface.ts';
import { Gear, isSame, swapOwn } from './gear.ts';
import { Hands, moveWith, type StackCell } from './hands.ts';

/** The screen from which a hero is looked at. */
export interface HeroParent extends View {
  state: GameState;
  pid: number;
  /**
   * Called after the hero is dismissed and before the parent is shown, so the parent can let go of
   * him first.
   */
  heroGone?(hero: Hero): void;
  /**
   * Gets the events of a dismissal once the parent is on screen again.
   */
  take?(events: readonly GameEvent[]): void;
}

/** Where each slot lies on the figure. */
export const dollAt: Readonly<Record<string, readonly [number, number]>> = {
  head: [92, 0],
  neck: [92, 44],
  body: [92, 88],
  weapon: [36, 66],
  shield: [148, 66],
  cloak: [148, 22],
  ring1: [36, 110],
  ring2: [148, 110],
  feet: [92, 132],
  pouch1: [36, 176],
  pouch2: [92, 176],
  pouch3: [148, 176],
};

/**
 * Draws the picture under `key` if `image` has one; otherwise a coloured square with the label
 * stands in for it.
 */
export function iconBox(
  g: Surface,
  key: string,
  x: number,
  y: number,
  size: number,
  colour: string,
  label: string,
): void {
  if (image(key)) {
    drawImageOf(g.ctx, key, x, y, size);
    return;
  }
  g.ctx.fillStyle = colour;
  g.ctx.fillRect(x, y, size, size);
  g.ctx.strokeStyle = '#0c0806';
  // A canvas line is centred on its path, so the half pixel keeps a one-pixel outline inside the
  // square: at size 38 it runs from x + 0.5 to x + 37.5.
  g.ctx.strokeRect(x + 0.5, y + 0.5, size - 1, size - 1);
  g.text(label, x + size / 2, y + size / 2, { align: 'center', bold: true, size: 10, color: '#ffffff' });
}

/** A hero from close up: what he is, what he can, whom he leads, and what he wears. */
export class HeroView implements View {
  readonly isPlay = true;
  readonly ui: Shell;
  readonly parent: HeroParent;
  readonly h: Hero;
  /**
   * One object changed in place by `pointer` and read by `draw` for the tip and for whatever is
   * carried.
   */
  readonly mouse = { x: 0, y: 0 };
  readonly regions = new Regions();
  /**
   * The open question. While it is set the tip is withheld, and `back` closes it before anything
   * else.
   */
  confirm: { text: string; yes(): void } | null = null;
  private readonly hands: Hands;
  private readonly gear: Gear;
  /**
   * Taken from the pressed region and kept until a button is released, so the drag goes on when
   * the mouse leaves that region.
   */
  private drag: ((x: number, y: number) => void) | null = null;
  readonly help = [
    'Вещь берётся щелчком и кладётся вторым, или её можно перетащить.',
    'Щелчок два раза по вещи надевает и снимает её.',
    '«Делить», потом отряд, потом пустое место: отряд делится.',
  ];

  constructor(ui: Shell, parent: HeroParent, h: Hero) {
    this.ui = ui;
    this.parent = parent;
    this.h = h;
    this.hands = new Hands(ui, (from, to, options) => this.armyMove(from, to, options));
    // Only one hero is on this screen, so the hero that `Gear` names is ignored and the drop goes
    // to `h`.
    this.gear = new Gear(ui, (_hero, ref) => this.artDrop(ref));
  }

  /**
   * Read from the parent at each use, so no copy here can fall behind.
   */
  get state(): GameState {
    return this.parent.state;
  }
  get artCarry() {
    return this.gear.artCarry;
  }

  /**
   * Returns the reason for a refusal. An empty reason means the move was made, and only then does
   * the version rise.
   */
  private armyMove(from: StackCell, to: StackCell, options: MoveOptions): string {
    const why = moveWith(from, to, options, true);
    if (!why) this.state.ver++;
    return why;
  }

  /**
   * Empties the hand before trying the drop, so a refused artefact is no longer carried either.
   * With nothing in hand it returns without touching the version.
   */
  artDrop(target: ArtPlace): void {
    const { h, gear, ui } = this;
    const carried = gear.artCarry;
    gear.artCarry = null;
    if (!carried) return;
    // A drop on the very place it was taken from is how the second click of a double click
    // arrives; it swaps the artefact between figure and bag.
    if (isSame(carried.ref, target)) swapOwn(h, target);
    else if (!Heroes.moveArt(h, carried.ref, h, target)) {
      ui.note('Сюда эта вещь не подходит', '#ff9080');
      ui.sfx('refuse');
    }
    this.state.ver++;
  }

  /**
   * Only asks: nothing changes until the answer is yes. The refusal needs both conditions, so an
   * owner with one hero and one town may still dismiss him.
   */
  askFire(): void {
    const { h, state, ui, parent } = this;
    if (Heroes.heroesOf(state, h.owner).length <= 1 && Holdings.list(state, h.owner).length === 0) {
      ui.note('Последнего героя без города уволить нельзя', '#ff9080');
      return;
    }
    this.confirm = {
      text: `Уволить героя ${h.name}? Войско уйдёт вместе с ним.`,
      yes: () => {
        // The events are caught here but handed over last, after the parent has forgotten the hero
        // and is on screen.
        const events = dismiss(state, h);
        parent.heroGone?.(h);
        ui.show(parent);
        parent.take?.(events);
      },
    };
  }

  /**
   * The order matters: regions, hands and gear start afresh before any cell is drawn, the question
   * comes after the buttons, the tip is looked up when all regions are known, and carried things
   * are painted last, over everything.
   */
  draw(g: Surface): void {
    const { ctx } = g;
    const { regions, hands, gear, h } = this;
    regions.clear();
    hands.begin();
    gear.begin();
    ctx.fillStyle = '#0c1022';
    ctx.fillRect(0, 0, 800, 600);
    g.panel(8, 8, 784, 584);
    this.drawSelf(g);
    this.drawSkills(g);
    g.panel(556, 22, 224, 236, 'plate');
    for (const [slot, label] of ART_SLOTS) {
      // Each slot in `ART_SLOTS` needs an entry in `dollAt`; without one this line would throw.
      // The head at [92, 0] puts its cell at 646, 34.
      const [x, y] = dollAt[slot]!;
      gear.artCell(g, regions, h, { slot }, [556 + x - 2, 34 + y, 40], label);
    }
    g.text(`Сумка: ${h.bag.length} из ${HERO.maxBag}`, 556, 276, { bold: true, color: INK.gold });
    // Six cells to a row, for the full size of the bag and not just its contents. Place 7 falls in
    // column 1 of row 1, at 593, 327.
    for (let at = 0; at < HERO.maxBag; at++)
      gear.artCell(g, regions, h, { bag: at }, [556 + (at % 6) * 37, 290 + Math.floor(at / 6) * 37, 35]);
    g.text('Войско', 26, 462, { bold: true, color: INK.gold });
    // Cells are 74 apart and 70 wide, so slot 6 ends at 540, short of the buttons at 556.
    h.army.forEach((_, slot) => {
      hands.drawCell(g, regions, { id: `army${slot}`, army: h.army, slot }, [26 + slot * 74, 476, 70, 76]);
    });
    regions.button(g, 'split', 'Делить', [556, 476, 108, 26], () => this.toggleSplit(), { on: hands.isSplitting });
    regions.button(g, 'fire', 'Уволить', [672, 476, 108, 26], () => this.askFire());
    regions.button(g, 'close', 'Закрыть', [556, 516, 224, 34], () => this.leave());
    hands.drawSplit(g, regions);
    if (this.confirm) this.drawConfirm(g);
    const tip = regions.at(this.mouse.x, this.mouse.y)?.info?.() ?? [];
    // No tip while a question, a split or something carried needs the space at the mouse.
    if (!this.confirm && !hands.split && !hands.carry && !gear.artCarry) this.drawTip(g, tip);
    hands.drawCarried(g, this.mouse.x, this.mouse.y);
    gear.drawCarried(g, this.mouse.x, this.mouse.y);
  }

  private toggleSplit(): void {
    this.hands.isSplitting = !this.hands.isSplitting;
  }

  private drawSelf(g: Surface): void {
    const { h, state } = this;
    const { ctx } = g;
    ctx.fillStyle = '#6a5430';
    ctx.fillRect(24, 22, 116, 116);
    iconBox(g, `hero/${h.hid ?? ''}`, 26, 24, 112, '#3c3460', h.name.slice(0, 2));
    g.text(h.name, 156, 36, { serif: true, size: 20, color: INK.gold });
    g.text(`${CLASSES[h.cls]!.name}, ${h.level}-й уровень`, 156, 60);
    // Past the end of the table there is no next level, and the experience stands alone.
    const next = XP_TABLE[h.level + 1];
    g.text(next ? `Опыт ${h.xp} из ${next}` : `Опыт ${h.xp}`, 156, 78, { size: 10, color: INK.quiet });
    const entry = Heroes.record(h);
    if (entry) {
      g.text(tellSpeciality(entry), 156, 94, { size: 10, color: INK.good });
      // Three lines at most, at 109, 122 and 135, so a long life does not run into the plates at
      // 154.
      wrap('small', entry.life, 376)
        .slice(0, 3)
        .forEach((line, at) => {
          g.text(line, 156, 109 + at * 13, { size: 10, color: INK.text });
        });
    }
    const gear = Heroes.bonusOf(h);
    const stats = [
      ['Атака', h.atk, gear.atk],
      ['Защита', h.def, gear.def],
      ['Сила', h.power, gear.power],
      ['Мудрость', h.wis, gear.wis],
    ] as const;
    // The figure shown is his own plus the bonus: 4 with a bonus of 2 reads 6, in the colour for
    // good. A missing bonus counts as 0.
    stats.forEach(([label, own, more = 0], at) => {
      const x = 26 + at * 128;
      g.panel(x, 154, 122, 46, 'plate');
      g.text(label, x + 61, 168, { align: 'center', size: 10, color: INK.quiet });
      g.text(own + (more ?? 0), x + 61, 186, { align: 'center', serif: true, color: more ? INK.good : INK.text });
    });
    // Steps can be fractions and are rounded down: 7.6 of 12.5 reads as 7 of 12.
    const facts = [
      `Мана ${h.mana} из ${Heroes.maxMana(h)}`,
      `Ход ${Math.floor(h.steps)} из ${Math.floor(Heroes.daySteps(state, h))}`,
      `Боевой дух ${Heroes.morale(h)}`,
      `Удача ${Heroes.luck(h)}`,
    ];
    facts.forEach((fact, at) => {
      g.text(fact, 26 + at * 128, 216, { size: 10 });
    });
  }

  private drawSkills(g: Surface): void {
    const { h, regions } = this;
    g.text('Навыки', 26, 242, { bold: true, color: INK.gold });
    const skills = Object.entries(h.skills);
    if (skills.length === 0) g.text('Всему ещё предстоит научиться.', 26, 268, { color: INK.quiet });
    skills.forEach(([id, rank], at) => {
      // Two columns, filled row by row: the fourth skill (`at` 3) lies at 284, 300.
      const [x, y] = [26 + (at % 2) * 258, 256 + Math.floor(at / 2) * 44];
      iconBox(g, `skill/${id}`, x, y, 38, '#5c5088', SKILLS[id]!.name.slice(0, 2));
      g.text(SKILLS[id]!.name, x + 46, y + 10, { bold: true });
      g.text(RANKS[rank]!, x + 46, y + 26, { size: 10, color: INK.quiet });
      regions.add({ id: `skill-${id}`, x, y, w: 136, h: 38, info: () => [SKILLS[id]!.name, tellSkill(id, rank)] });
      // A perk is shown beside the skill it belongs to. Ids absent from `PERKS` drop out here,
      // which the lookups below rely on.
      const perks = h.perks.filter((perk) => PERKS[perk]?.skill === id);
      perks.forEach((perk, index) => {
        // Starts beyond the skill's own region, which is 136 wide. A third perk ends at x + 242,
        // before the next column at x + 258.
        const px = x + 150 + index * 32;
        iconBox(g, `perk/${perk}`, px, y + 5, 28, '#3c6a5c', PERKS[perk]!.name.slice(0, 2));
        const { name, about } = PERKS[perk]!;
        regions.add({ id: `perk-${perk}`, x: px, y: y + 5, w: 28, h: 28, info: () => [name, about] });
      });
    });
    h.talents.forEach((talent, at) => {
      const x = 440 + at * 34;
      iconBox(g, `talent/${talent}`, x, 432, 30, '#7a5a24', '★');
      const { name, about } = TALENTS[talent]!;
      regions.add({ id: `talent-${talent}`, x, y: 432, w: 30, h: 30, info: () => [name, about] });
    });
    if (h.machines.length > 0) {
      // A machine without a name here is listed by its id.
      const names: Readonly<Record<string, string>> = { ballista: 'Баллиста', tent: 'Лазарет', cart: 'Телега' };
      g.text(`В обозе: ${h.machines.map((id) => names[id] ?? id).join(', ')}`, 26, 442, { size: 10 });
    }
  }

  drawConfirm(g: Surface): void {
    const { confirm, regions } = this;
    if (!confirm) return;
    // Covers the whole screen and has no action of its own; it is added after the cells and before
    // the two answers.
    regions.add({ id: 'shade', x: 0, y: 0, w: 800, h: 600 });
    g.panel(200, 230, 400, 120);
    wrap('text', confirm.text, 360)
      .slice(0, 2)
      .forEach((line, at) => {
        g.text(line, 400, 256 + at * 16, { align: 'center' });
      });
    const close = () => {
      this.confirm = null;
    };
    regions.button(g, 'yes', 'Да', [270, 310, 110, 26], () => {
      // Closes first, so that the answer runs with no question open. `confirm` was taken into a
      // local above and outlives the reset.
      close();
      confirm.yes();
    });
    regions.button(g, 'no', 'Нет', [420, 310, 110, 26], close);
  }

  drawTip(g: Surface, lines: readonly string[]): void {
    // The bare name means the imported function, not this method.
    drawTip(g, lines, this.mouse.x, this.mouse.y);
  }

  /**
   * A move during a drag goes to the drag alone. A release ends the drag, and only the left button
   * lets `Hands` and `Gear` finish a drop. Everything else goes through the regions.
   */
  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    Object.assign(this.mouse, { x, y });
    if (type === 'move' && this.drag) {
      this.drag(x, y);
      return;
    }
    if (type === 'up') {
      this.drag = null;
      if (button === 0) {
        this.hands.up(x, y);
        this.gear.artUp(x, y);
      }
      return;
    }
    const region = this.regions.pointer(this.ui.gfx, type, x, y, button);
    if (type !== 'down' || button !== 0 || !region?.drag) return;
    this.drag = region.drag;
    // Runs at once, so a plain press already counts without any movement.
    region.drag(x, y);
  }
  key(code: string): void {
    // An open split has first claim on the key; only what it does not use moves through the
    // regions.
    if (!this.hands.splitKey(code)) this.regions.walk(code);
  }
  /**
   * Whatever is in hand is let go before the parent is shown.
   */
  private leave(): void {
    this.hands.carry = null;
    this.gear.artCarry = null;
    this.ui.show(this.parent);
  }
  /**
   * Takes back one layer per call: the question, then the split, then what is carried, and only
   * then the screen itself.
   */
  back(): boolean {
    if (this.confirm) this.confirm = null;
    else if (this.hands.split) this.hands.split = null;
    else if (this.hands.carry || this.gear.artCarry) {
      this.hands.carry = null;
      this.gear.artCarry = null;
    } else this.leave();
    return true;
  }
}
