import { clockText } from '../rules/core.ts';
import { fireOn } from '../rules/food.ts';
import { shown } from '../rules/garden.ts';
import { floorY } from '../rules/house.ts';
import { due } from '../rules/services.ts';
import { heightAt } from '../rules/terrain.ts';
import { type Item, type Lot, owns, type Party } from '../rules/types.ts';
import { KINDS } from '../tables/objects.ts';
import type { UI } from '../ui.ts';
import { HEIGHTS } from '../view/body.ts';
import { isShown } from '../view/figures.ts';
import { centered } from './icons.ts';
import { glass, type Pen } from './kit.ts';

const GLINT_ZOOM = 1;
const GLINT_RANGE = 46;
const FIGHT_LIFT = 0.6;
const FIGHT_PUFFS = 8;
const FLAME_LIFT = 0.75;
const BUBBLE_LIFT = 0.28;
const BUBBLE_W = 28;
const BUBBLE_H = 24;
const GLINT = '#fff6b0';
const POINT = '#ffd84a';

export function partyText(party: Party | null): string {
  if (!party) return '';
  const name = party.kind === 'wedding' ? 'Свадьба' : 'Вечеринка';
  return party.on ? `${name} до ${clockText(party.end)}` : `${name} в ${clockText(party.start)}`;
}

interface Mark {
  x: number;
  y: number;
}

/** Where something is going on: small moving marks over the picture. */
export class Effects {
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  private at(x: number, y: number, z: number): Mark {
    const { camera, unit } = this.ui;
    const point = camera.toScreen(x, y, z);
    return { x: Math.round(point.x / unit), y: Math.round(point.y / unit) };
  }
  private isNear({ x, y }: Mark, margin = 10): boolean {
    const { sw, sh } = this.ui.screen;
    return x >= -margin && y >= -margin && x <= sw + margin && y <= sh + margin;
  }

  glints(): (Mark & { phase: number })[] {
    const { camera, game } = this.ui;
    // A sharp eye sees them from farther off.
    const farther = owns(this.ui.shown, 'sharpEye') ? 2 : 1;
    if (camera.zoom > GLINT_ZOOM * farther) return [];
    const { terrain } = game.world;
    const range = GLINT_RANGE * farther;
    return shown(game.world)
      .filter(({ x, z }) => Math.abs(x - camera.x) <= range && Math.abs(z - camera.z) <= range)
      .map(({ x, z }) => ({ ...this.at(x, heightAt(terrain, x, z) + 0.25, z), phase: (7 * x + 13 * z) % 10 }))
      .filter((mark) => this.isNear(mark));
  }
  private drawGlints(pen: Pen): void {
    const { time } = this.ui;
    pen.strokeStyle = GLINT;
    pen.fillStyle = GLINT;
    for (const { x, y, phase } of this.glints()) {
      const p = 0.5 + 0.5 * Math.sin(3 * time + phase);
      const r = 4 + 5 * p;
      pen.globalAlpha = 0.5 + 0.5 * p;
      pen.lineWidth = 2;
      stroke(pen, [x - r, y, x + r, y], [x, y - r, x, y + r]);
      pen.lineWidth = 1;
      const q = 0.45 * r;
      stroke(pen, [x - q, y - q, x + q, y + q], [x - q, y + q, x + q, y - q]);
      pen.fillRect(x - 1, y - 1, 3, 3);
    }
    pen.globalAlpha = 1;
  }

  private drawPoint(pen: Pen): void {
    const { time, lesson, game, camera, sight } = this.ui;
    const { pointed } = sight;
    const wanted = lesson.item;
    if (pointed && pointed.until >= time) this.arrow(pen, pointed.lot, pointed.item);
    else if (wanted && camera.zoom <= 1) this.arrow(pen, game.world.family[0]!.home!, wanted);
  }
  private arrow(pen: Pen, lot: Lot, item: Item): void {
    const { time } = this.ui;
    const { x, y } = this.at(lot.x + item.x, floorY(lot.house, item.floor) + 1.5, lot.z + item.z);
    const tip = y - 10 + Math.round(3 * Math.sin(6 * time));
    pen.fillStyle = POINT;
    pen.strokeStyle = '#102a66';
    pen.lineWidth = 2;
    pen.beginPath();
    pen.moveTo(x - 8, tip - 12);
    pen.lineTo(x + 8, tip - 12);
    pen.lineTo(x, tip);
    pen.closePath();
    pen.fill();
    pen.stroke();
    pen.beginPath();
    pen.rect(x - 3, tip - 22, 6, 11);
    pen.fill();
    pen.stroke();
    pen.fillRect(x - 2, tip - 13, 4, 2);
  }

  private drawPuddles(pen: Pen): void {
    const { game, camera, unit, sight } = this.ui;
    const { shownFloor: floor, isUp } = sight;
    const lot = game.world.family[0]?.home;
    if (!lot?.upkeep || camera.zoom > 2) return;
    for (const [px, pz, k] of lot.upkeep.puddles) {
      if (k > floor && !isUp) continue;
      const { x, y } = this.at(px, floorY(lot.house, k) + 0.02, pz);
      const r = Math.max(3, Math.round((0.35 * camera.tile) / unit));
      pen.fillStyle = 'rgba(70,120,200,0.55)';
      pen.beginPath();
      pen.ellipse(x, y, r, r / 2, 0, 0, 7);
      pen.fill();
      pen.fillStyle = 'rgba(220,240,255,0.7)';
      pen.fillRect(x - Math.round(0.4 * r), y - 1, Math.max(2, Math.round(0.3 * r)), 1);
    }
  }

  /** Post in the box, and things that are broken. */
  private drawSparks(pen: Pen): void {
    const { game, camera, time } = this.ui;
    const { shownFloor: floor } = this.ui.sight;
    const lot = game.world.family[0]?.home;
    if (!lot || camera.zoom > 1) return;
    const k = Math.floor(6 * time) % 2;
    const { mail } = game.world.service;
    const box = lot.house.items.find(({ kind }) => KINDS[kind]!.base === 'mailbox');
    if (box && (due(game.world) > 0 || mail.letters.length > 0)) {
      const { x, y } = this.at(lot.x + box.x, 1.25, lot.z + box.z);
      pen.fillStyle = '#4a3a2a';
      pen.fillRect(x, y - 12, 2, 12);
      pen.fillStyle = mail.bills.some(({ red }) => red) ? '#e03c2c' : '#f0c040';
      pen.fillRect(x + 2, y - 12 + (k ? 0 : 1), 8, 5);
    }
    for (const [index, kind] of Object.entries(lot.upkeep?.broken ?? {})) {
      const item = lot.house.items[Number(index)]!;
      if (item.floor !== floor) continue;
      const { x, y } = this.at(lot.x + item.x, floorY(lot.house, item.floor) + 0.9, lot.z + item.z);
      pen.strokeStyle = kind === 'dead' ? '#ffe04a' : '#9ad8ff';
      pen.lineWidth = 2;
      stroke(pen, [x - 4, y - 6 - k, x, y - 2, x - 2, y + 1, x + 4, y + 6 + k]);
    }
  }

  private drawFights(pen: Pen): void {
    const { world } = this.ui.game;
    const k = Math.floor(8 * this.ui.time);
    for (const sim of world.live) {
      const { act, line } = sim;
      const fight =
        act && !act.listen && act.ad === 'fight' && act.phase === 'run'
          ? act.with
          : line?.ad === 'fight'
            ? line.with
            : -1;
      const other = world.dollhome[fight];
      if (!other) continue;
      const { x, y } = this.at((sim.x + other.x) / 2, (sim.y + other.y) / 2 + FIGHT_LIFT, (sim.z + other.z) / 2);
      for (let i = 0; i < FIGHT_PUFFS; i++) {
        const angle = (i / FIGHT_PUFFS) * 2 * Math.PI + 0.7 * k;
        const away = 14 + 3 * ((k + 3 * i) % 4);
        pen.fillStyle = i % 2 ? '#c8bca4' : '#e6dcc4';
        pen.beginPath();
        pen.arc(x + away * Math.cos(angle), y + 0.6 * away * Math.sin(angle), 12 + ((i + k) % 4), 0, 7);
        pen.fill();
      }
      pen.fillStyle = '#7a6a50';
      for (let i = 0; i < 3; i++) pen.fillRect(x - 12 + ((7 * k + 11 * i) % 24), y - 8 + ((5 * k + 7 * i) % 14), 3, 3);
      centered(pen, 'star', 'gold', x + (k % 2 ? 10 : -10), y - 14);
    }
  }

  private drawFlames(pen: Pen): void {
    const { game, time, camera, unit, sight } = this.ui;
    const { shownFloor: floor, isUp } = sight;
    const size = camera.unit / unit;
    for (const lot of game.world.lots)
      for (const { item: index, heat } of lot.kitchen?.fires ?? []) {
        const item = lot.house.items[index]!;
        if ((item.floor > floor && !isUp) || !fireOn(lot, index)) continue;
        const { x, y } = this.at(lot.x + item.x, floorY(lot.house, item.floor) + FLAME_LIFT, lot.z + item.z);
        const high = size * (0.5 + 0.35 * heat);
        for (const [colour, part] of [
          ['#d83a1c', 1],
          ['#ff8a24', 0.72],
          ['#ffe070', 0.4],
        ] as const)
          for (let tongue = -2; tongue <= 2; tongue++) {
            const flicker = 0.7 + 0.3 * Math.sin(time * (9 + tongue) + tongue * 2 + index);
            const tall = high * part * flicker * (1 - Math.abs(tongue) * 0.16);
            const wide = size * 0.13 * part;
            const px = x + tongue * size * 0.15;
            pen.fillStyle = colour;
            pen.beginPath();
            pen.moveTo(px - wide, y);
            pen.quadraticCurveTo(px - wide, y - tall * 0.5, px + Math.sin(time * 7 + tongue) * wide, y - tall);
            pen.quadraticCurveTo(px + wide * 1.3, y - tall * 0.4, px + wide, y);
            pen.fill();
          }
      }
  }

  private drawBubbles(pen: Pen): void {
    const { game, camera } = this.ui;
    const { viewState } = this.ui.sight;
    if (camera.zoom > 1) return;
    for (const sim of game.world.live) {
      if (!sim.bubble || !isShown(sim, viewState)) continue;
      const sunk = sim.clip.startsWith('sleep') ? 0.9 : 0.35 * sim.seatW;
      const { x, y } = this.at(sim.x, sim.y + HEIGHTS[sim.age] + BUBBLE_LIFT - sunk, sim.z);
      if (x < -BUBBLE_W || x > this.ui.screen.sw + BUBBLE_W || y < -BUBBLE_H || y > this.ui.screen.sh) continue;
      const lift = sim === this.ui.shown ? 16 : 4;
      glass(pen, x - BUBBLE_W / 2, y - BUBBLE_H - lift, BUBBLE_W, BUBBLE_H, 'white', 9);
      pen.fillStyle = '#12306e';
      for (const [row, width] of [5, 3, 1].entries()) pen.fillRect(x - (width >> 1), y - lift + row, width, 1);
      centered(
        pen,
        sim.bubble,
        sim.bubble === 'heart' || sim.bubble === 'fire' ? 'red' : 'blue',
        x,
        y - lift - BUBBLE_H / 2,
      );
    }
  }

  paint(pen: Pen): void {
    this.drawPuddles(pen);
    this.drawGlints(pen);
    this.drawSparks(pen);
    this.drawFlames(pen);
    this.drawFights(pen);
    this.drawBubbles(pen);
    this.drawPoint(pen);
  }
}

function stroke(pen: Pen, ...lines: readonly (readonly number[])[]): void {
  pen.beginPath();
  for (const line of lines)
    for (let at = 0; at < line.length; at += 2) (at ? pen.lineTo : pen.moveTo).call(pen, line[at]!, line[at + 1]!);
  pen.stroke();
}
