/*
 * Paints the square minimap in the lower left corner and turns a pixel on it back into a world
 * position. World coordinates run from 0 to 16000 on both axes and appear turned by 45 degrees, so
 * the map is a diamond inside its square. miniPoint and worldOfMini are inverses and must change
 * together. drawMini paints in layers, with later marks covering earlier ones: ground, structures,
 * camps, runes, units, heroes, scans, pings and the frame of the current view.
 */
import { fillBox } from '#lib/canvas.ts';
import type { Game } from '../rules/game.ts';
import { isTrueHero } from '../rules/query.ts';
import type { Unit } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import { hudTop, PCOL, W } from '../view/renderer.ts';
import { paintMini } from '../view/terrain.ts';

const mini = { x: 4, y: 468, side: 128 };

/**
 * World (0, 0) lands on the left corner (4, 532), (16000, 0) on the top (68, 468) and (16000,
 * 16000) on the right (132, 532).
 */
const miniPoint = (x: number, y: number): [number, number] => [
  mini.x + ((x + y) / 32_000) * mini.side,
  mini.y + (0.5 + (y - x) / 32_000) * mini.side,
];
export function worldOfMini(px: number, py: number): [number, number] {
  // Undoes miniPoint: sum is x + y and gap is y - x. The centre pixel (68, 532) gives 16000 and 0,
  // hence world (8000, 8000).
  const [sum, gap] = [((px - mini.x) / mini.side) * 32_000, ((py - mini.y) / mini.side - 0.5) * 32_000];
  // The square's corners lie outside the diamond, so results are clamped: pixel (4, 468) gives
  // (8000, -8000) and becomes (8000, 0).
  return [(sum - gap) / 2, (sum + gap) / 2].map((one) => Math.max(0, Math.min(16_000, one))) as [number, number];
}

export function drawMini(ui: UI, game: Game): void {
  const r = ui.R;
  const { pen, blocks } = r;
  const team = ui.viewTeam();
  fillBox(pen, '#0c0906', 0, mini.y - 4, 136, 140);
  pen.strokeStyle = '#c0985a';
  pen.lineWidth = 1;
  pen.strokeRect(0.5, mini.y - 4.5, 136, 140);
  // The ground is painted once and kept in ui.A.mini, since only the marks above it change from
  // frame to frame.
  ui.A.mini ??= paintMini(ui.A.tex!, mini.side);
  pen.drawImage(ui.A.mini, mini.x, mini.y);
  const dot = (x: number, y: number, size: number, colour: string) => {
    const [px, py] = miniPoint(x, y);
    fillBox(pen, '#000', px - size / 2 - 0.5, py - size / 2 - 0.5, size + 1, size + 1);
    fillBox(pen, colour, px - size / 2, py - size / 2, size, size);
  };
  const colourOf = (unit: Unit) => (unit.team === 2 ? '#d0a040' : unit.team === 0 ? '#60e060' : '#ff5848');
  for (const one of game.structs)
    if (!one.dead && one.kind !== 'fountain')
      dot(one.x, one.y, one.kind === 'ancient' ? 8 : one.kind === 'rax' ? 4 : 5, colourOf(one));
  for (const camp of game.camps) if (camp.units.length) dot(...(camp.def.p as [number, number]), 2, '#c8b070');
  for (const rune of game.runes) dot(rune.x, rune.y, 4, '#ffffff');
  for (const unit of game.units) {
    if (unit.dead || !game.shows(team, unit)) continue;
    if (unit.kind === 'creep') dot(unit.x, unit.y, 2, colourOf(unit));
    else if (unit.kind === 'ward') dot(unit.x, unit.y, 3, '#ffe860');
    else if (unit.kind === 'grothak') dot(unit.x, unit.y, 6, '#c070ff');
  }
  // The dead stay in this list and are skipped in the loop, because a hero's index picks his
  // colour and must not shift when somebody dies.
  const heroes = game.heroes.filter(isTrueHero);
  for (const hero of heroes) {
    if (hero.dead || !game.shows(team, hero)) continue;
    const [x, y] = miniPoint(hero.x, hero.y);
    pen.fillStyle = hero === ui.player ? '#ffffff' : (PCOL[heroes.indexOf(hero)] ?? '#ffffff');
    // A viewer without a side has a negative team and is treated as team 0 here.
    pen.strokeStyle = hero.team === Math.max(0, team) ? '#003000' : '#a00000';
    pen.lineWidth = 1.5;
    pen.beginPath();
    pen.arc(x, y, 3.6, 0, 2 * Math.PI);
    pen.fill();
    pen.stroke();
  }
  for (const scan of game.scans) {
    if (!scan.scan || scan.team !== team) continue;
    const [x, y] = miniPoint(scan.x, scan.y);
    pen.strokeStyle = scan.found ? '#ff5040' : '#80ff80';
    pen.beginPath();
    pen.arc(x, y, 7 + Math.sin(r.t * 8), 0, 2 * Math.PI);
    pen.stroke();
  }
  for (const ping of ui.news.pings) {
    if (ping.t < 0) continue;
    const [x, y] = miniPoint(ping.x, ping.y);
    pen.strokeStyle = ping.color;
    pen.lineWidth = 2;
    pen.beginPath();
    // The ring grows from 3 to 15 pixels and starts over: t = 0.5 gives 10, t = 1 gives 5.
    pen.arc(x, y, 3 + ((ping.t * 14) % 12), 0, 2 * Math.PI);
    pen.stroke();
  }
  const [left, top] = r.worldAt(0, 0);
  const [right, low] = r.worldAt(W, hudTop);
  const [[x0, y0], [x1, y1]] = [miniPoint(left, top), miniPoint(right, low)];
  pen.strokeStyle = 'rgba(255,255,255,0.85)';
  pen.lineWidth = 1;
  // The half pixel keeps a line of width 1 sharp, and the frame never shrinks below 4 pixels.
  pen.strokeRect(Math.round(x0) + 0.5, Math.round(y0) + 0.5, Math.max(4, x1 - x0), Math.max(4, y1 - y0));
  blocks.hit({ x: mini.x, y: mini.y, width: mini.side, height: mini.side }, 'mini');
}
