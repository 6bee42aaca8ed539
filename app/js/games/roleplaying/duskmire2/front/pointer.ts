// What stands at the pointer, the pointer itself, and the words over somebody who has fallen.
import { COL } from '../picture/palette.ts';
import type { Hit } from '../picture/renderer.ts';
import type { Pen } from '../picture/shapes.ts';
import { H, W } from '../rules/core.ts';
import type { Ent, Game } from '../rules/types.ts';
import { AREAS } from '../tables/areas.ts';
import { enemyBar, objName, text, tipBox } from './hud.ts';

/** Who or what lies under the pointer; of an enemy also what is left of him. */
export function nameHovered(c: Pen, g: Game, hover: Hit | null, aimed: Ent | null): void {
  const enemy = hover?.kind === 'ent' ? (hover.ref as Ent) : aimed;
  if (enemy?.kind === 'mon' && !enemy.dead) {
    enemyBar(c, enemy);
    return;
  }
  if (!hover) return;
  const middle = (hover.x0 + hover.x1) / 2;
  if (hover.kind === 'ent') tipBox(c, (hover.ref as Ent).name, middle, Math.max(24, hover.y0 - 6));
  if (hover.kind !== 'obj') return;
  const thing = hover.ref as Parameters<typeof objName>[0];
  const name =
    thing.type === 'portal' || thing.type === 'redportal' || thing.type === 'stairs_down' || thing.type === 'stairs_up'
      ? `${objName(thing, g)}${thing.to ? `: ${AREAS[thing.to].name}` : ''}`
      : (objName(thing, g) ?? (thing.to ? AREAS[thing.to].name : thing.label));
  if (name) tipBox(c, name, middle, Math.max(24, hover.y0 - 6));
}

export function deathOverlay(c: Pen, { char }: Game): void {
  c.fillStyle = 'rgba(40,0,0,.35)';
  c.fillRect(0, 0, W, H);
  const red = { size: 34, align: 'center', bold: true } as const;
  text(c, char.hc ? 'ВАШ ГЕРОЙ ПОГИБ НАВСЕГДА' : 'ВЫ ПОГИБЛИ', W / 2, 250, '#d02020', red);
  text(c, char.hc ? 'Нажмите Esc для выхода' : 'Нажмите Esc, чтобы продолжить', W / 2, 290, COL.white, {
    size: 16,
    align: 'center',
  });
  if (!char.hc) text(c, 'Ваше снаряжение осталось на теле', W / 2, 318, COL.dim, { size: 13, align: 'center' });
}

/** A hand of old brass; with a question when it wants to know something. */
export function drawCursor(c: Pen, mx: number, my: number, asks: boolean): void {
  const fill = c.createLinearGradient(mx, my, mx + 14, my + 16);
  fill.addColorStop(0, '#f0e0c0');
  fill.addColorStop(1, '#7a6a4a');
  c.fillStyle = fill;
  c.strokeStyle = '#2a2018';
  c.lineWidth = 1;
  c.beginPath();
  for (const [x, y] of [
    [0, 0],
    [3, 13],
    [6, 10],
    [11, 16],
    [15, 13],
    [10, 7],
    [14, 5],
  ] as const)
    c.lineTo(mx + x, my + y);
  c.closePath();
  c.fill();
  c.stroke();
  if (!asks) return;
  c.font = 'bold 12px serif';
  c.textAlign = 'left';
  c.fillStyle = '#ffd040';
  c.fillText('?', mx + 12, my + 22);
}
