import { checkNames } from '../rules/character.ts';
import type { Game } from '../rules/game.ts';
import { isAlive } from '../rules/states.ts';
import type { Creature } from '../rules/types.ts';
import { nextArea } from '../rules/ways.ts';
import { QUESTS } from '../story/index.ts';
import { AB } from '../tables/abilities.ts';
import { ITEMS } from '../tables/items.ts';
import { INJURIES } from '../tables/people.ts';
import type { UI } from '../ui.ts';
import { ICONS } from './icons.ts';
import { bar, button, make, picture } from './parts.ts';
import { quickRow } from './play.ts';

export const panelNames: Readonly<Record<string, readonly [name: string, icon: string, key: string]>> = {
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
export const checkName = (_ui: UI, kind: string): string => checkNames[kind] ?? kind;

export function buildHud(ui: UI): void {
  const bar = make('nav', 'ember-top');
  for (const [id, [name, icon, key]] of Object.entries(panelNames)) {
    const one = button(picture(ICONS.ui(icon, 26), 26), () => (ui.panel === id ? ui.closePanel() : ui.openPanel(id)));
    one.title = `${name} (${key})`;
    one.dataset.panel = id;
    one.tabIndex = -1;
    bar.append(one);
  }
  ui.topbar = bar;
  const mini = Object.assign(make('canvas', 'ember-mini'), { width: 150, height: 150 });
  mini.addEventListener('click', () => ui.openPanel('map'));
  ui.hud.replaceChildren(
    make('aside', 'ember-party'),
    bar,
    make('div', 'ember-corner', mini, make('p', 'ember-goal')),
    make('div', 'ember-log'),
    make('div', 'ember-quick'),
  );
  ui.hudKey = '';
}

/** Often: what moves. Seldom: what is built anew only when it has changed. */
export function updateHud(ui: UI, dt: number): void {
  const { g } = ui;
  ui.hudT -= dt;
  if (!g || ui.hudT > 0) return;
  ui.hudT = 0.1;
  const key = JSON.stringify([
    g.party.map((c) => [c.key, c.lvl, c.points, c.down, c.sustained, c.equip, c.injuries, c.abilities.length, c.mouse]),
    g.leader?.uid,
    g.combat,
    ui.logLines.length,
    g.inv.filter(({ id }) => ['bomb', 'potion'].includes(ITEMS[id]!.type)),
    g.questLog[0],
    g.quests[g.questLog[0] ?? ''],
    ui.targeting,
  ]);
  if (key !== ui.hudKey) {
    ui.hudKey = key;
    drawParty(ui, g);
    drawQuick(ui, g);
    drawLog(ui);
    const goal = currentGoal(g);
    ui.hud.querySelector('.ember-goal')!.textContent = goal;
  }
  g.party.forEach((c, at) => {
    const card = ui.hud.querySelectorAll<HTMLElement>('.ember-party > button')[at];
    const [hp, mp] = card?.querySelectorAll<HTMLElement>('.ember-bar i') ?? [];
    if (hp) hp.style.width = `${Math.max(0, (c.hp / c.stats.hpMax) * 100)}%`;
    if (mp) mp.style.width = `${(c.mp / Math.max(1, c.stats.mpMax)) * 100}%`;
    card?.classList.toggle('is-low', c.hp < c.stats.hpMax * 0.3);
  });
  const { leader } = g;
  if (leader)
    ui.quickbarFor(leader).forEach((slot, at) => {
      const one = ui.hud.querySelectorAll<HTMLElement>('.ember-quick button')[at];
      const id = slot.slice(3);
      const left = slot.startsWith('ab:') ? (leader.cds[id] ?? 0) - g.time : 0;
      if (!one) return;
      one.style.setProperty('--wait', `${Math.max(0, Math.min(1, left / (AB[id]?.cd || 1))) * 100}%`);
      one.classList.toggle('is-poor', slot.startsWith('ab:') && leader.mp < (AB[id]?.cost ?? 0));
    });
  drawMini(ui, g);
}

export function currentGoal(g: Game): string {
  const id =
    g.questLog.find((one) => QUESTS[one]!.main && !isOver(g, one)) ?? g.questLog.find((one) => !isOver(g, one));
  const stage = id && QUESTS[id]!.stages[g.quests[id]!];
  return !stage ? '' : typeof stage === 'string' ? stage : stage[0];
}
export function isOver(g: Game, id: string): boolean {
  const { done, fail } = QUESTS[id]!;
  const stage = g.quests[id] ?? 0;
  return (done !== undefined && stage >= done) || Boolean(fail?.includes(stage));
}

function drawParty(ui: UI, g: Game): void {
  const cards = g.party.map((c) => {
    const card = button(picture(ui.portraitFor(c), 62), () => ui.lead(c), c === g.leader ? 'is-leader' : '');
    const hurt = c.injuries.map((id) => INJURIES.find((one) => one.id === id)?.name).join(', ');
    card.title = `${c.name}, уровень ${c.lvl}${hurt ? `\nТравмы: ${hurt}` : ''}`;
    card.tabIndex = -1;
    card.classList.toggle('is-down', !isAlive(c));
    card.append(bar(c.hp / c.stats.hpMax, 'is-hp'), bar(c.mp / Math.max(1, c.stats.mpMax), 'is-mp'));
    if (c.points.attr + c.points.talent + c.points.skill > 0) {
      const plus = make('em', '', '+');
      plus.title = 'Есть нераспределённые очки';
      plus.addEventListener('click', (event) => {
        event.stopPropagation();
        ui.panelChar = c;
        ui.openPanel('char');
      });
      card.append(plus);
    }
    if (hurt) card.append(make('s', '', '✚'));
    return card;
  });
  ui.hud.querySelector('.ember-party')!.replaceChildren(...cards);
}

function slotTile(ui: UI, g: Game, slot: string, at: number): HTMLElement {
  const [kind, id = ''] = slot.split(':');
  const src =
    kind === 'ab'
      ? ICONS.ability(id, 44)
      : kind === 'item'
        ? ICONS.item(id, 44)
        : ICONS.ui(kind === 'mouse' ? 'mouse' : 'attack', 44);
  const known = AB[id] ?? ITEMS[id];
  const one = button(picture(src, 44), () => ui.useSlot(at));
  one.tabIndex = -1;
  const cost = AB[id] ? `\nМана: ${AB[id].cost}${AB[id].cd ? `, перерыв ${AB[id].cd} с` : ''}` : '';
  one.title = known
    ? `${known.name}\n${known.desc}${cost}`
    : kind === 'mouse'
      ? 'Мышиный облик'
      : 'Напасть на ближнего';
  one.classList.toggle('is-on', Boolean(g.leader?.sustained.includes(id) || (ui.targeting?.id === id && id)));
  const digit = (at + 1) % quickRow;
  one.append(make('small', '', at < quickRow ? String(digit) : at < 2 * quickRow ? `⇧${digit}` : ''));
  if (kind === 'item') one.append(make('b', '', String(g.count(id))));
  return one;
}
function drawQuick(ui: UI, g: Game): void {
  const slots = g.leader ? ui.quickbarFor(g.leader) : [];
  const tiles = slots.map((slot, at) => slotTile(ui, g, slot, at));
  const rows = [];
  for (let at = 0; at < tiles.length; at += quickRow) rows.push(make('div', '', ...tiles.slice(at, at + quickRow)));
  ui.hud.querySelector('.ember-quick')!.replaceChildren(...rows);
}
function drawLog(ui: UI): void {
  const rows = ui.logLines.slice(-5).map(({ text, kind }) => make('p', `is-${kind}`, text));
  ui.hud.querySelector('.ember-log')!.replaceChildren(...rows);
}

/** What the journal asks for: the area and the things in it. */
export function goals(g: Game): { area: string; things: string[]; isMain: boolean }[] {
  const held = new Set(g.questLog.flatMap((id) => (isOver(g, id) ? [] : (QUESTS[id]!.holds ?? []))));
  return g.questLog.flatMap((id) => {
    const stage = QUESTS[id]!.stages[g.quests[id]!];
    if (!stage || typeof stage === 'string' || isOver(g, id) || held.has(id)) return [];
    const [area = '', ...things] = stage[1].split(' ');
    return [{ area, things, isMain: Boolean(QUESTS[id]!.main) }];
  });
}

/** Where something is to be done, or through which door one comes there. */
export function goalMarks(g: Game): { x: number; z: number; isMain: boolean }[] {
  return goals(g).flatMap(({ area, things, isMain }) => {
    if (area !== g.areaId) {
      const next = nextArea(g.areaId, area);
      const way = g.objs.find(({ t, to }) => t === 'exit' && to === next);
      return way ? [{ x: way.x, z: way.z, isMain }] : [];
    }
    return things.flatMap((thing) => {
      const found = g.npcEnt(thing) ?? g.objs.find((obj) => obj.id === thing && g.objOn(obj));
      return found ? [{ x: found.x, z: found.z, isMain }] : [];
    });
  });
}

export function drawMap(
  ui: UI,
  g: Game,
  pen: CanvasRenderingContext2D,
  [x0, z0, scale]: readonly [number, number, number],
  dot = 3,
): void {
  const { miniBase } = ui;
  if (!miniBase || !g.L) return;
  pen.imageSmoothingEnabled = false;
  pen.drawImage(miniBase, x0, z0, g.L.w * scale, g.L.h * scale);
  const put = (x: number, z: number, colour: string, r: number) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.arc(x0 + x * scale, z0 + z * scale, r, 0, Math.PI * 2);
    pen.fill();
  };
  for (const obj of g.objs) {
    if (!g.objOn(obj)) continue;
    if (obj.t === 'exit') put(obj.x, obj.z, '#a8f0a0', dot);
    else if (obj.t === 'box' && !obj.empty) put(obj.x, obj.z, '#7a5a20', dot * 0.6);
    else if (obj.t === 'door') put(obj.x, obj.z, '#e0b070', dot * 0.6);
  }
  for (const c of g.ents) {
    if (c.gone || c.dead) continue;
    if (c.faction === 'hostile' && c.aware) put(c.x, c.z, '#ff5030', dot);
    else if (c.kind === 'npc' && c.dlg) put(c.x, c.z, '#ffe070', dot * 0.8);
  }
  for (const { x, z, isMain } of goalMarks(g)) {
    pen.strokeStyle = isMain ? '#ffcf40' : '#a0d0ff';
    pen.lineWidth = 2;
    pen.beginPath();
    pen.arc(x0 + x * scale, z0 + z * scale, dot * (1.8 + 0.5 * Math.sin(ui.time * 4)), 0, Math.PI * 2);
    pen.stroke();
  }
  for (const c of g.party) put(c.x, c.z, c === g.leader ? '#ffffff' : '#80e090', dot * (c === g.leader ? 1.1 : 0.8));
}

/** What lies further away is pointed at from the edge of the little map. */
const rim = 62;
function drawMini(ui: UI, g: Game): void {
  const canvas = ui.hud.querySelector<HTMLCanvasElement>('.ember-mini')!;
  const { leader } = g;
  const pen = canvas.getContext('2d')!;
  if (!leader) return;
  const scale = 4;
  pen.save();
  pen.fillStyle = '#100c08';
  pen.fillRect(0, 0, 150, 150);
  // The map turns with the camera, so that up is ahead.
  pen.translate(75, 75);
  pen.rotate(ui.cam.yaw + Math.PI);
  pen.scale(1, 1);
  drawMap(ui, g, pen, [-leader.x * scale, -leader.z * scale, scale], 3);
  for (const { x, z, isMain } of goalMarks(g)) {
    const [dx, dz] = [(x - leader.x) * scale, (z - leader.z) * scale];
    if (!isMain || Math.hypot(dx, dz) < rim) continue;
    pen.save();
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

export const nameOf = (c: Creature): string => c.name;
