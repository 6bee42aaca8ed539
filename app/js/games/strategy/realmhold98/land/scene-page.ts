import type { Shell } from '../front/shell.ts';
import type { GameState, Scene } from '../rules/types.ts';
import { HEROES } from '../tables/heroes.ts';
import { drawImageOf } from '../view/art.ts';
import { wrap } from '../view/font.ts';
import type { Surface } from '../view/surface.ts';
import { paintPicture } from './story-pictures.ts';

interface SceneRegion {
  id: string;
  x: number;
  y: number;
  w: number;
  h: number;
  act(): void;
}

/** A page of the map's story, and the list of what is to be done. */
export class ScenePage {
  sceneRegions: SceneRegion[] = [];
  sceneHot: string | null = null;
  sceneJournal = false;
  private readonly ui: Shell;
  private readonly S: GameState;
  private readonly advance: (answer?: number) => void;

  constructor(ui: Shell, S: GameState, advance: (answer?: number) => void) {
    this.ui = ui;
    this.S = S;
    this.advance = advance;
  }

  draw(g: Surface, scene: Scene, time: number): void {
    const { ctx } = g;
    this.sceneRegions = [];
    ctx.fillStyle = 'rgba(5,7,15,0.55)';
    ctx.fillRect(0, 0, 800, 600);
    const speaker = scene.lines.find(({ who }) => who)?.who ?? null;
    const hero = speaker ? HEROES[speaker] : undefined;
    const name = hero?.name ?? speaker;
    const left = hero ? 214 : 130;
    const width = 690 - left;
    const text = scene.lines.flatMap((line) => [...wrap('text', line.text, width), '']);
    const choices = scene.choice ?? [];
    const high = Math.max(hero ? 176 : 120, 76 + text.length * 16 + choices.length * 30 + 20);
    const y = Math.max(40, 440 - high);
    if (scene.picture) paintPicture(ctx, scene.picture, time, [100, y - 160, 600, 150]);
    g.panel(90, y, 620, high, 'paper');
    if (hero) {
      ctx.fillStyle = '#3a2414';
      ctx.fillRect(108, y + 18, 92, 92);
      drawImageOf(ctx, `hero/${speaker}`, 110, y + 20, 88);
    }
    g.text(scene.title, left, y + 26, { serif: true, color: '#7a2c24', flat: true });
    if (name) g.text(name, left, y + 48, { bold: true, color: '#5a3a1a', flat: true });
    text.forEach((line, at) => {
      g.text(line, left, y + (name ? 68 : 54) + at * 16, { color: '#2c1c10', flat: true });
    });
    const top = y + high - 18 - choices.length * 30;
    choices.forEach(({ label }, at) => {
      const region = { id: `choice${at}`, x: left - 4, y: top + at * 30, w: width + 8, h: 26 };
      g.button({ ...region, label: `${at + 1}. ${label}`, hot: this.sceneHot === region.id });
      this.sceneRegions.push({ ...region, act: () => this.go(at) });
    });
    if (choices.length === 0)
      g.text('Дальше: щелчок или пробел · L: список дел', 696, y + high - 14, {
        align: 'right',
        size: 10,
        color: '#8a6c44',
        flat: true,
      });
    if (this.sceneJournal) this.drawJournal(g);
  }

  drawJournal(g: Surface): void {
    const { goals } = this.S.script;
    const rows = goals.flatMap(({ text, done }) =>
      wrap('text', text, 380).map((line, at) => ({ line, done, isFirst: at === 0 })),
    );
    const high = 80 + Math.max(1, rows.length) * 18;
    const y = Math.max(40, 260 - high / 2);
    g.panel(170, y, 460, high, 'paper');
    g.text('Список дел', 400, y + 26, { serif: true, align: 'center', color: '#7a2c24', flat: true });
    if (rows.length === 0)
      g.text('Пока никто ни о чём не просил.', 400, y + 58, { align: 'center', color: '#5a3a1a', flat: true });
    rows.forEach(({ line, done, isFirst }, at) => {
      if (isFirst) g.text(done ? '✓' : '•', 196, y + 56 + at * 18, { bold: true, color: '#7a2c24', flat: true });
      g.text(line, 214, y + 56 + at * 18, { color: done ? '#9a8460' : '#2c1c10', flat: true });
    });
  }

  private go(answer?: number): void {
    this.ui.sfx('page');
    this.sceneHot = null;
    this.advance(answer);
  }

  scenePointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    const region = this.sceneRegions.find((one) => x >= one.x && y >= one.y && x < one.x + one.w && y < one.y + one.h);
    this.sceneHot = region?.id ?? null;
    this.ui.gfx.cursor(region ? 'hand' : 'arrow');
    if (type !== 'down' || button !== 0) return;
    if (this.sceneJournal) this.sceneJournal = false;
    else if (region) region.act();
    else if (!this.S.scene?.choice?.length) this.go();
  }

  sceneKey(code: string): void {
    const count = this.S.scene?.choice?.length ?? 0;
    if (this.sceneJournal) this.sceneJournal = false;
    else if (code === 'KeyL') this.sceneJournal = true;
    else if (count > 0) {
      const at = this.sceneRegions.findIndex(({ id }) => id === this.sceneHot);
      const step = { ArrowDown: 1, Tab: 1, ArrowUp: -1 }[code];
      if (/^Digit[1-9]$/.test(code) && Number(code.slice(5)) <= count) this.go(Number(code.slice(5)) - 1);
      else if (step) this.sceneHot = `choice${(at + step + count + (at < 0 && step < 0 ? 1 : 0)) % count}`;
      else if (at >= 0 && (code === 'Enter' || code === 'Space')) this.go(at);
    } else if (code === 'Space' || code === 'Enter') this.go();
  }
}
