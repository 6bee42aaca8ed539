/*
 * Keeps the frame around the picture up to date: party cards, panel buttons, the little map, the
 * goal, the log and the quick bar. update is meant to be called steadily with the time passed and
 * does its work at most once per pace. What is costly to build is built anew only when a key made
 * from the game's state differs from the last one. Bars, waiting times and the map are refreshed
 * on every such pass, using the elements that the last build left in place. begin has to come
 * before play, as it makes the panel buttons and clears the log.
 */
import type { Game } from '../rules/game.ts';
import { isAlive } from '../rules/states.ts';
import type { Creature } from '../rules/types.ts';
import { AB } from '../tables/abilities.ts';
import { ITEMS } from '../tables/items.ts';
import { INJURIES } from '../tables/people.ts';
import type { UI } from '../ui.ts';
import { currentGoal, goalMarks } from './goals.ts';
import { ICONS } from './icons.ts';
import { bar, button, make, picture } from './parts.ts';
import { lead } from './play.ts';
import { quickbarFor, quickRow, useSlot } from './quick-bar.ts';

/**
 * The letters serve the tooltips only; they bind no key. The order here is the order of the
 * buttons.
 */
const panelNames: Readonly<Record<string, readonly [name: string, icon: string, key: string]>> = {
  inv: ['Сумка', 'bag', 'I'],
  char: ['Герой', 'hero', 'C'],
  abil: ['Способности', 'star', 'K'],
  journal: ['Журнал', 'quest', 'J'],
  map: ['Карта', 'map', 'M'],
  tactics: ['Тактика', 'gears', 'T'],
  craft: ['Ремесло', 'craft', 'R'],
  party: ['Отряд', 'party', 'O'],
  menu: ['Меню', 'menu', 'Esc'],
};
/** What lies further away is pointed at from the edge of the little map. */
const rim = 62;
/** Seconds between two looks at what moves. */
const pace = 0.1;

/** What stands around the picture while somebody plays. */
export class Hud {
  readonly element = make('div', 'ember-hud');
  private readonly ui: UI;
  private readonly party = make('aside', 'ember-party');
  private readonly panels = make('nav', 'ember-top');
  private readonly mini = Object.assign(make('canvas', 'ember-mini'), { width: 150, height: 150 });
  private readonly goal = make('p', 'ember-goal');
  private readonly corner = make('div', 'ember-corner', this.mini, this.goal);
  private readonly log = make('div', 'ember-log');
  private readonly quick = make('div', 'ember-quick');
  /**
   * The notes on show, oldest first, five at the most.
   */
  private lines: { text: string; kind: string }[] = [];
  /**
   * Seconds left until the next pass; zero at the start, so the first update draws at once.
   */
  private wait = 0;
  /** Of what it was built; it is built anew only when that has changed. */
  private built = '';

  constructor(ui: UI) {
    this.ui = ui;
    this.mini.addEventListener('click', () => ui.book.open('map'));
    this.element.append(this.party, this.panels, this.corner, this.log, this.quick);
  }

  /** What is said in the picture stays below this line, and beside what stands there, or nobody could read it. */
  get ceiling(): number {
    // The lower edge of the row of panel buttons.
    return this.panels.offsetTop + this.panels.offsetHeight;
  }
  /**
   * Gives the free width between the party and the corner for a strip from top to bottom. Either
   * one narrows it only where it overlaps the strip in height: a party from 100 to 400 counts for
   * a strip from 380 to 420, but not for one from 410 to 450.
   */
  sidesAt(top: number, bottom: number): readonly [left: number, right: number] {
    const { corner, party } = this;
    const isBeside = (one: HTMLElement) => bottom > one.offsetTop && top < one.offsetTop + one.offsetHeight;
    return [
      isBeside(party) ? party.offsetLeft + party.offsetWidth : 0,
      isBeside(corner) ? corner.offsetLeft : this.element.offsetWidth,
    ];
  }

  private panelButton(id: string): HTMLElement {
    const { ui } = this;
    const [name, icon, key] = panelNames[id]!;
    // A second press on the same button closes its panel.
    const one = button(picture(ICONS.ui(icon, 26), 26), () =>
      ui.book.panel === id ? ui.book.close() : ui.book.open(id),
    );
    one.title = `${name} (${key})`;
    one.dataset.panel = id;
    // Out of the Tab order; the mouse still reaches it.
    one.tabIndex = -1;
    return one;
  }

  /**
   * Can be called for every new game: the buttons are made the first time only, while the log and
   * the built key start afresh.
   */
  begin(): void {
    // Their pictures are not painted before the menu stands.
    if (!this.panels.firstChild) this.panels.append(...Object.keys(panelNames).map((id) => this.panelButton(id)));
    this.element.hidden = false;
    this.lines = [];
    this.built = '';
  }
  /**
   * The states go too, or the next game would begin dressed for a talk or a fight.
   */
  hide(): void {
    this.element.hidden = true;
    this.element.classList.remove('is-talking', 'is-fight');
  }
  /** Something else has changed than what it looks at by itself. */
  renew(): void {
    // A key is the JSON of an array and so never empty, which makes the next pass build everything
    // again.
    this.built = '';
  }
  show(state: 'is-talking' | 'is-fight', isOn: boolean): void {
    this.element.classList.toggle(state, isOn);
  }
  lightPanel(id: string | null): void {
    for (const one of this.panels.querySelectorAll<HTMLElement>('button'))
      one.classList.toggle('is-on', one.dataset.panel === id);
  }
  note(text: string, kind = 'plain'): void {
    // A sixth note pushes out the first. The notes are not part of the key in update, so without
    // renew a new one would wait until something else changed.
    this.lines = [...this.lines, { text, kind }].slice(-5);
    this.renew();
  }

  update(g: Game, seconds: number): void {
    // With steps of 0.016 seconds the work is done on every seventh call.
    this.wait -= seconds;
    if (this.wait > 0) return;
    this.wait = pace;
    // Everything that cards, tiles and goal are built from belongs in this key, or they go stale
    // until the next renew. Health and mana are left out on purpose: they change all the time, and
    // drawBars sets them without a rebuild.
    const key = JSON.stringify([
      g.party.map((c) => [c.key, c.lvl, c.points, c.down, c.sustained, c.equip, c.injuries, c.abilities, c.mouse]),
      g.leader?.uid,
      g.combat,
      g.inv.filter(({ id }) => ['bomb', 'potion'].includes(ITEMS[id]!.type)),
      g.questLog[0],
      g.quests[g.questLog[0] ?? ''],
      this.ui.pointer.targeting,
    ]);
    if (key !== this.built) {
      this.built = key;
      this.party.replaceChildren(...g.party.map((c) => this.card(g, c)));
      this.drawQuick(g);
      this.log.replaceChildren(...this.lines.map(({ text, kind }) => make('p', `is-${kind}`, text)));
      this.goal.textContent = currentGoal(g);
    }
    // These come after the rebuild, since they look up the cards and tiles that it may just have
    // replaced.
    this.drawBars(g);
    this.drawWaits(g);
    this.drawMini(g);
  }

  private card(g: Game, c: Creature): HTMLElement {
    const { ui } = this;
    const card = button(picture(ui.portraits.of(c), 62), () => lead(ui, c), c === g.leader ? 'is-leader' : '');
    const hurt = c.injuries.map((id) => INJURIES.find((one) => one.id === id)?.name).join(', ');
    card.title = `${c.name}, уровень ${c.lvl}${hurt ? `\nТравмы: ${hurt}` : ''}`;
    card.tabIndex = -1;
    card.classList.toggle('is-down', !isAlive(c));
    card.append(bar(c.hp / c.stats.hpMax, 'is-hp'), bar(c.mp / Math.max(1, c.stats.mpMax), 'is-mp'));
    if (c.points.attr + c.points.talent + c.points.skill > 0) {
      const plus = make('em', '', '+');
      plus.title = 'Есть нераспределённые очки';
      // The plus sits inside the card's button, so without stopping the click it would also make
      // this one the leader.
      plus.addEventListener('click', (event) => {
        event.stopPropagation();
        ui.book.open('char', c);
      });
      card.append(plus);
    }
    if (hurt) card.append(make('s', '', '✚'));
    return card;
  }
  private drawBars(g: Game): void {
    // Only direct children, in the order of g.party. Cards and members are matched by place, which
    // holds because a change in the party alters the key and rebuilds the cards first.
    const cards = this.party.querySelectorAll<HTMLElement>(':scope > button');
    g.party.forEach((c, at) => {
      // Health first, then mana, as card appends them.
      const [hp, mp] = cards[at]?.querySelectorAll<HTMLElement>('.ember-bar i') ?? [];
      if (hp) hp.style.width = `${Math.max(0, (c.hp / c.stats.hpMax) * 100)}%`;
      // The lower bound of 1 avoids a division by zero for those without mana.
      if (mp) mp.style.width = `${(c.mp / Math.max(1, c.stats.mpMax)) * 100}%`;
      cards[at]?.classList.toggle('is-low', c.hp < c.stats.hpMax * 0.3);
    });
  }

  private slotTile(g: Game, slot: string, at: number): HTMLElement {
    // A slot reads like 'ab:id' or 'item:id'; a bare word such as 'mouse' has no id.
    const [kind, id = ''] = slot.split(':');
    const src =
      kind === 'ab'
        ? ICONS.ability(id, 44)
        : kind === 'item'
          ? ICONS.item(id, 44)
          : ICONS.ui(kind === 'mouse' ? 'mouse' : 'attack', 44);
    const known = AB[id] ?? ITEMS[id];
    const one = button(picture(src, 44), () => useSlot(this.ui, at));
    one.tabIndex = -1;
    const cost = AB[id] ? `\nМана: ${AB[id].cost}${AB[id].cd ? `, перерыв ${AB[id].cd} с` : ''}` : '';
    one.title = known
      ? `${known.name}\n${known.desc}${cost}`
      : kind === 'mouse'
        ? 'Мышиный облик'
        : 'Напасть на ближнего';
    // Lit while its target is being chosen, or while the leader keeps it going.
    const isAimed = id !== '' && this.ui.pointer.targeting?.id === id;
    one.classList.toggle('is-on', isAimed || Boolean(g.leader?.sustained.includes(id)));
    // Counted from one, and the last of a row wraps to 0: in a row of 10, place 9 shows 0. The
    // second row gets the same digits with ⇧, later rows get none.
    const digit = (at + 1) % quickRow;
    one.append(make('small', '', at < quickRow ? String(digit) : at < 2 * quickRow ? `⇧${digit}` : ''));
    if (kind === 'item') one.append(make('b', '', String(g.count(id))));
    return one;
  }
  private drawQuick(g: Game): void {
    const tiles = g.leader ? quickbarFor(g, g.leader).map((slot, at) => this.slotTile(g, slot, at)) : [];
    const rows = [];
    for (let at = 0; at < tiles.length; at += quickRow) rows.push(make('div', '', ...tiles.slice(at, at + quickRow)));
    this.quick.replaceChildren(...rows);
  }
  /** How long one has to wait for what, and what there is no mana for. */
  private drawWaits(g: Game): void {
    const { leader } = g;
    if (!leader) return;
    const tiles = this.quick.querySelectorAll<HTMLElement>('button');
    // The bar is worked out again here, and its places must match the tiles that drawQuick made.
    quickbarFor(g, leader).forEach((slot, at) => {
      const ability = slot.startsWith('ab:') ? AB[slot.slice(3)] : undefined;
      // cds holds the game time at which an ability is ready again. Ready at 130 with the clock at
      // 125 leaves 5, and with a cooldown of 20 the tile is covered by 25%.
      const left = ability ? (leader.cds[slot.slice(3)] ?? 0) - g.time : 0;
      tiles[at]?.style.setProperty('--wait', `${Math.max(0, Math.min(1, left / (ability?.cd || 1))) * 100}%`);
      tiles[at]?.classList.toggle('is-poor', leader.mp < (ability?.cost ?? 0));
    });
  }

  private drawMini(g: Game): void {
    const { leader } = g;
    const pen = this.mini.getContext('2d')!;
    if (!leader) return;
    // Pixels to one unit of the world, so the rim of 62 lies 15.5 units from the leader.
    const scale = 4;
    pen.save();
    pen.fillStyle = '#100c08';
    pen.fillRect(0, 0, 150, 150);
    // The map turns with the camera, so that up is ahead.
    pen.translate(75, 75);
    pen.rotate(this.ui.cam.yaw + Math.PI);
    // The negative offset puts the leader in the middle, where the pen already stands.
    this.ui.map.draw(g, pen, { x: -leader.x * scale, z: -leader.z * scale, scale, dot: 3 }, this.ui.time);
    for (const { x, z, isMain } of goalMarks(g)) {
      const [dx, dz] = [(x - leader.x) * scale, (z - leader.z) * scale];
      // Only main goals beyond the rim get an arrow. The pen is turned already, so the offsets
      // stay in the directions of the world.
      if (!isMain || Math.hypot(dx, dz) < rim) continue;
      pen.save();
      // The arrow is drawn pointing along the x axis and then turned to the goal. Its tip at 68
      // stays inside the half width of 75.
      pen.rotate(Math.atan2(dz, dx));
      pen.fillStyle = '#ffcf40';
      pen.beginPath();
      pen.moveTo(rim + 6, 0);
      pen.lineTo(rim - 6, -7);
      pen.lineTo(rim - 6, 7);
      pen.fill();
      pen.restore();
    }
    pen.restore();
  }
}
