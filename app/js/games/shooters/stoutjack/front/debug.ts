import { CanvasMenu, type MenuLine } from '#kits/games/screens.ts';
import type { Line } from '#kits/games/words.ts';
import { levels } from '../levels/levels.ts';
import { startWave } from '../rules/waves.ts';
import { t } from '../texts/texts.ts';
import { bigText, type Page, type Pen, panel, tall } from '../view/hud.ts';
import type { UI } from './ui.ts';

interface Row extends MenuLine {
  /** A value that is chosen by clicking the left or right half of its column. */
  pick?: boolean;
}

const rowHeight = 25;

/** The staff entrance, behind F7. */
export class Debug {
  isOpen = false;
  private note: Line = '';
  private level = 0;
  /** The row that was chosen last: whoever comes back wants it again. */
  private chosen = -1;
  private readonly ui: UI;
  readonly menu: CanvasMenu<Page>;

  constructor(ui: UI) {
    this.ui = ui;
    this.menu = new CanvasMenu<Page>({ place: (at) => this.place(at), left: () => this.closeDebug() });
  }

  private get left(): number {
    return this.ui.width / 2 - 230;
  }

  /** Where the column of values begins. */
  private get column(): number {
    return this.left + 290;
  }

  private place(at: number) {
    return { x: this.left, y: 130 + at * rowHeight, width: 460, height: rowHeight };
  }

  openDebug(): void {
    const { ui } = this;
    this.isOpen = true;
    this.note = '';
    this.level = ui.game?.levelIndex ?? 0;
    ui.input.release();
    this.menu.close();
    const lines = this.rows();
    const row = lines[this.chosen];
    const chosen = row && (row.act || row.step) ? { chosen: this.chosen } : {};
    this.menu.open({ id: 'debug', lines, ...chosen } as unknown as Page);
    ui.audio.rest(true);
    ui.input.unlockPointer();
  }

  closeDebug(): void {
    this.isOpen = false;
    this.chosen = this.menu.menu?.chosen ?? this.chosen;
    this.menu.close();
    this.ui.audio.rest(!this.ui.stage.isActive);
    this.ui.input.forgetPresses();
    if (this.ui.state === 'play' && !this.ui.menu.menu && !this.ui.touch) this.ui.input.lockPointer();
  }

  private rows(): Row[] {
    const { ui } = this;
    const p = () => ui.game?.player;
    const onOff = (isOn: boolean | undefined) => (isOn ? t.yes : t.no);
    const done = (act: () => void) => () => {
      act();
      this.note = t.done;
    };
    const cheat = (word: string) => () => {
      const told = ui.game?.cheat(word);
      this.note = told ? t[told] : '';
    };
    const inGame: Row[] = ui.game
      ? [
          { label: t.dbgPlayer },
          { label: t.dbgGod, value: () => onOff(p()?.invulnerable), act: cheat('zqv') },
          { label: t.dbgAll, act: cheat('stockup') },
          { label: t.dbgKill, act: cheat('purgeit') },
          { label: t.dbgFly, value: () => onOff(p()?.noclip), act: done(() => (p()!.noclip = !p()!.noclip)) },
          {
            label: t.dbgSpeed,
            pick: true,
            value: () => `×${p()!.runMul}`,
            step: (side) => void (p()!.runMul = Math.min(4, Math.max(0.5, p()!.runMul + side * 0.5))),
          },
          {
            label: t.dbgHp,
            pick: true,
            value: () => `${Math.ceil(p()!.hp)}`,
            step: (side) => void (p()!.hp = Math.min(200, Math.max(1, p()!.hp + side * 25))),
          },
          { label: t.dbgGame },
          { label: t.dbgWave, act: done(() => this.openAll()) },
          { label: t.dbgEnd, act: done(() => (this.closeDebug(), ui.game!.finish())) },
        ]
      : [{ label: t.dbgGame }];
    return [
      ...inGame,
      {
        label: t.dbgLevel,
        pick: true,
        value: () => levels[this.level]!.name,
        step: (side) => void (this.level = (this.level + side + levels.length) % levels.length),
        act: () => {
          this.closeDebug();
          const start = () => ui.startLevel({ level: this.level, skill: ui.save.skill });
          if (ui.game) start();
          else ui.bookmark.begin(start);
        },
      },
      { label: t.dbgClose, act: () => this.closeDebug() },
    ];
  }

  private openAll(): void {
    const { game } = this.ui;
    for (const id of game!.def.gates) game!.moveGate(id, 1);
    for (const id of game!.waves.keys()) startWave(game!, id);
  }

  debugKey(code: string, isRepeated: boolean): boolean {
    if (code === 'F7' || code === 'Escape') {
      if (!isRepeated) this.closeDebug();
      return true;
    }
    if (isRepeated && ['Enter', 'NumpadEnter', 'Space'].includes(code)) return true;
    if (code.startsWith('Mouse')) return true;
    return this.menu.key(code);
  }

  debugClick(x: number, y: number): void {
    const at = this.menu.lineAt(x, y);
    const row = this.menu.menu?.lines[at] as Row | undefined;
    if (!row) return;
    this.menu.menu!.chosen = at;
    const isInColumn = x >= this.column;
    const side = x < (this.column + this.left + 460) / 2 ? -1 : 1;
    if (row.step && (isInColumn || !row.act)) row.step(isInColumn ? side : 1);
    else row.act?.();
  }

  draw(pen: Pen, w: number): void {
    const { menu } = this.menu;
    if (!menu) return;
    const { say } = this.ui.words;
    pen.fillStyle = 'rgba(0,0,0,0.45)';
    pen.fillRect(0, 0, w, tall);
    panel(pen, this.left - 14, 78, 488, 100 + menu.lines.length * rowHeight, 0.85);
    bigText(pen, `${say(t.debug)} · F7`, w / 2, 102, 20, '#ffd040');
    menu.lines.forEach((row, at) => {
      const { x, y } = this.place(at);
      const isHead = !row.act && !row.step;
      const colour = isHead ? '#ffb060' : at === menu.chosen ? '#ffe070' : '#e8f4ff';
      bigText(pen, say(row.label), x + (isHead ? 0 : 14), y + rowHeight / 2, isHead ? 13 : 15, colour, 'left');
      if (row.value)
        bigText(
          pen,
          row.step ? `‹ ${say(row.value())} ›` : say(row.value()),
          (this.column + x + 460) / 2,
          y + rowHeight / 2,
          14,
          colour,
        );
    });
    bigText(pen, say(this.note), w / 2, 150 + menu.lines.length * rowHeight, 14, '#a0ffa0');
  }
}
