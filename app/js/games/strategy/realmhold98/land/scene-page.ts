/*
 * Draws a story page with its speakers, picture and answers, and turns clicks and keys into the
 * next step of the story. Each drawing rebuilds the clickable regions, and both input handlers
 * work on the latest set, so a page must be drawn before its answers can be clicked. Mouse and
 * arrow keys share one highlighted answer. The list of tasks lies over the page while open and
 * takes the next click or key for itself. Every way forward ends in `go`, which calls the
 * `advance` function given at construction.
 */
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
  private readonly state: GameState;
  private readonly advance: (answer?: number) => void;

  constructor(ui: Shell, state: GameState, advance: (answer?: number) => void) {
    this.ui = ui;
    this.state = state;
    this.advance = advance;
  }

  draw(g: Surface, scene: Scene, time: number): void {
    const { ctx } = g;
    this.sceneRegions = [];
    ctx.fillStyle = 'rgba(5,7,15,0.55)';
    ctx.fillRect(0, 0, 800, 600);
    // Whoever speaks shows his face beside his words; a single speaker shows a large one.
    const faces = new Set(scene.lines.flatMap(({ who }) => (who && HEROES[who] ? [who] : [])));
    // The face decides the text column: a lone speaker with fewer than four lines gets 88 pixels,
    // so text starts at 214 and is 476 wide, while a face of 46 gives 172 and 518.
    const size = faces.size === 1 && scene.lines.length < 4 ? 88 : 46;
    const left = faces.size > 0 ? 112 + size + 14 : 130;
    const width = 690 - left;
    const blocks = scene.lines.map(({ who, text }, at) => {
      // Consecutive lines by one speaker share a single name and face, both on the first of them.
      const isSame = at > 0 && scene.lines[at - 1]!.who === who;
      const lines = wrap('text', text, width);
      const hasFace = !isSame && who !== null && faces.has(who);
      const name = isSame ? null : ((who && HEROES[who]?.name) ?? who);
      const high = (name ? 18 : 0) + lines.length * 16 + 8;
      // A speaker with a single line gets at least the height of his face: one row under a name
      // takes 18 + 16 + 8 = 42, which a 46-pixel face raises to 54. If he goes on speaking, his
      // next lines fill the space instead.
      const isLast = scene.lines[at + 1]?.who !== who;
      return { who, name, lines, hasFace, high: hasFace && isLast ? Math.max(size + 8, high) : high };
    });
    const choices = scene.choice ?? [];
    const head = scene.title ? 46 : 22;
    const high = 16 + head + blocks.reduce((sum, one) => sum + one.high, 0) + choices.length * 30 + 20;
    // The panel aims to end at 440. With a picture and a height under 280 it starts no higher than
    // 186, which leaves room above for the frame. A height of 300 gives 140, so the picture is
    // left out.
    const y = Math.max(scene.picture && high < 280 ? 186 : 40, 440 - high);
    if (scene.picture && y >= 186) {
      ctx.fillStyle = '#6a5430';
      ctx.fillRect(98, y - 158, 604, 154);
      paintPicture(ctx, scene.picture, time, [100, y - 156, 600, 150]);
    }
    g.panel(90, y, 620, high, 'paper');
    g.text(scene.title, left, y + 26, { serif: true, color: '#7a2c24', flat: true });
    let line = y + head;
    for (const block of blocks) {
      if (block.hasFace) {
        ctx.fillStyle = '#3a2414';
        ctx.fillRect(110, line - 2, size + 4, size + 4);
        drawImageOf(ctx, `hero/${block.who}`, 112, line, size);
      }
      const first = line + (block.name ? 24 : 6);
      if (block.name) g.text(block.name, left, line + 6, { bold: true, color: '#5a3a1a', flat: true });
      block.lines.forEach((words, at) => {
        g.text(words, left, first + at * 16, { color: '#2c1c10', flat: true });
      });
      line += block.high;
    }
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
    // What is still to be done stands first.
    const goals = this.state.script.goals.toSorted((one, other) => Number(one.done) - Number(other.done));
    // `isFirst` marks where a goal begins, so a goal wrapped over two rows gets one bullet.
    const rows = goals.flatMap(({ text, done }) =>
      wrap('text', text, 380).map((line, at) => ({ line, done, isFirst: at === 0 })),
    );
    // An empty list still reserves one row for its message.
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
    // Regions are named by position, so a highlight left standing would fall on the next page's
    // answer of the same number.
    this.sceneHot = null;
    this.advance(answer);
  }

  scenePointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    const region = this.sceneRegions.find((one) => x >= one.x && y >= one.y && x < one.x + one.w && y < one.y + one.h);
    this.sceneHot = region?.id ?? null;
    this.ui.gfx.cursor(region ? 'hand' : 'arrow');
    if (type !== 'down' || button !== 0) return;
    // An open list swallows the click wherever it lands, so no answer underneath is taken by
    // accident.
    if (this.sceneJournal) this.sceneJournal = false;
    else if (region) region.act();
    else if (!this.state.scene?.choice?.length) this.go();
  }

  sceneKey(code: string): void {
    const count = this.state.scene?.choice?.length ?? 0;
    if (this.sceneJournal) this.sceneJournal = false;
    else if (code === 'KeyL') this.sceneJournal = true;
    else if (count > 0) {
      // With nothing highlighted `at` is -1. Of three answers, down then gives (-1 + 1 + 3) % 3 =
      // 0, the first, and up gives (-1 - 1 + 3 + 1) % 3 = 2, the last.
      const at = this.sceneRegions.findIndex(({ id }) => id === this.sceneHot);
      const step = { ArrowDown: 1, Tab: 1, ArrowUp: -1 }[code];
      if (/^Digit[1-9]$/.test(code) && Number(code.slice(5)) <= count) this.go(Number(code.slice(5)) - 1);
      else if (step) this.sceneHot = `choice${(at + step + count + (at < 0 && step < 0 ? 1 : 0)) % count}`;
      else if (at >= 0 && (code === 'Enter' || code === 'Space')) this.go(at);
    } else if (code === 'Space' || code === 'Enter') this.go();
  }
}
