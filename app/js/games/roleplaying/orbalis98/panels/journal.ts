/*
 * Builds the nodes of the journal and of the map from the present state of the game. The journal
 * gathers its entries by quest. The map is painted in layers on one canvas, where the later covers
 * the earlier: ground, doors, boxes, creatures, names, exits and last the leader. Apart from the
 * leader, only what stands on explored cells is shown.
 */
import { subst } from '../rules/story.ts';
import { QUESTS } from '../story/index.ts';
import type { UI } from '../ui.ts';
import { rgb } from '../view/mesh.ts';
import { make } from './parts.ts';

/** What is open stands first, what was noted last above all. */
export function journalPanel(ui: UI): Node[] {
  const game = ui.game!;
  // A Set keeps the first place of each id, so reversing first sorts quests by their latest entry:
  // a, b, c, a gives a, c, b.
  const ids = [...new Set([...game.journal].reverse().map(({ q }) => q))];
  const isOver = (id: string) => QUESTS[id]!.end.includes(game.quests[id] ?? 0);
  const entry = (id: string) => {
    // Newest first, so position 0 is the latest note and the rest are marked old.
    const stages = game.journal.filter(({ q }) => q === id).reverse();
    const texts = stages.map(({ s }, at) => make('p', at ? 'is-old' : '', subst(game, QUESTS[id]!.s[s] ?? '')));
    return make('article', isOver(id) ? 'is-over' : '', make('h3', '', QUESTS[id]!.n), ...texts);
  };
  const open = ids.filter((id) => !isOver(id));
  const over = ids.filter(isOver);
  return [
    make('h2', '', 'Журнал', make('small', '', `Открыто: ${open.length}, закрыто: ${over.length}`)),
    make('div', 'orb-list orb-journal', ...open.map(entry), ...over.map(entry)),
  ];
}

export function mapPanel(ui: UI): Node[] {
  const { area, creatures, objects, doors, leader } = ui.game!;
  if (!area || !leader) return [];
  // Whole pixels keep the cells free of seams. An area of 64 by 50 gives the smaller of 10 and 8,
  // so the canvas is 512 by 400.
  const cell = Math.floor(Math.min(640 / area.w, 400 / area.h));
  const canvas = make('canvas', 'orb-map');
  Object.assign(canvas, { width: area.w * cell, height: area.h * cell });
  const pen = canvas.getContext('2d')!;
  // The channels are scaled up to 255 and dimmed by the second argument; the array joins itself
  // with commas inside the template.
  const css = (colour: string, by: number) => `rgb(${rgb(colour).map((one) => Math.round(one * 255 * by))})`;
  const { wall, floor } = area.def.theme;
  // Positions may fall inside a cell, so both are rounded down before the row and column become
  // one index.
  const isSeen = (x: number, z: number) => area.explored[Math.floor(z) * area.w + Math.floor(x)] === 1;
  area.tiles.forEach((tile, at) => {
    // Cells not painted stay transparent.
    if (!area.explored[at] || tile === '~') return;
    const isFree = /[.,:=;"]/.test(tile);
    pen.fillStyle = tile === '#' ? css(wall, 0.45) : isFree ? css(floor, 0.95) : css(floor, 0.62);
    pen.fillRect((at % area.w) * cell, Math.floor(at / area.w) * cell, cell, cell);
  });
  const dot = (x: number, z: number, colour: string, size: number) => {
    pen.fillStyle = colour;
    pen.beginPath();
    // Seven radians is a little more than a full turn, so the circle closes.
    pen.arc(x * cell, z * cell, size * cell, 0, 7);
    pen.fill();
  };
  const label = (text: string, x: number, z: number, colour: string) => {
    pen.font = '10px sans-serif';
    const wide = pen.measureText(text).width;
    // Keeps the text two pixels from the edges: on a canvas 512 wide, a label of 60 centred at 500
    // starts at 450 instead of 470. If it is too wide for both sides, the left edge wins.
    const left = Math.max(2, Math.min(canvas.width - wide - 2, x * cell - wide / 2));
    pen.fillStyle = '#000a';
    pen.fillRect(left - 2, z * cell - 19, wide + 4, 12);
    pen.fillStyle = colour;
    pen.fillText(text, left, z * cell - 10);
  };
  // Doors are placed by the corner of their cell, hence the half added to reach its middle.
  for (const { x, z, locked } of doors) if (isSeen(x, z)) dot(x + 0.5, z + 0.5, locked ? '#e04030' : '#ffffff', 0.3);
  for (const thing of objects)
    if (thing.type === 'box' && !thing.looted && isSeen(thing.x, thing.z)) dot(thing.x, thing.z, '#60a0ff', 0.28);
  for (const c of creatures) {
    if (!c.dead && c !== leader && isSeen(c.x, c.z))
      dot(c.x, c.z, c.faction === 'hostile' ? '#ff4030' : c.faction === 'party' ? '#50d0ff' : '#ffe080', 0.3);
  }
  // A second pass over the creatures, so that no dot is painted over a name.
  for (const c of creatures) {
    if (!c.dead && c.npcId && c.dlg && c.faction === 'neutral' && isSeen(c.x, c.z))
      label(c.name, c.x, c.z + 0.9, '#ffe8b0');
  }
  for (const thing of objects) {
    if (thing.type !== 'exit' || !isSeen(thing.x, thing.z)) continue;
    dot(thing.x, thing.z, '#60ff90', 0.42);
    label(thing.n, thing.x, thing.z, '#a0ffc0');
  }
  // The larger white disc under the blue one leaves a ring around the leader.
  dot(leader.x, leader.z, '#ffffff', 0.46);
  dot(leader.x, leader.z, '#2090e0', 0.32);
  return [
    make('h2', '', area.def.n, make('small', '', area.def.tier ? `Ярус ${area.def.tier}` : 'Между ярусами')),
    canvas,
  ];
}
