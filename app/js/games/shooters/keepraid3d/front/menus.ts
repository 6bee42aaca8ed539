import { withKey } from '#kits/games/input.ts';
import { CanvasMenu } from '#kits/games/screens.ts';
import { ACTIONS, type Action } from '../data/controls.ts';
import { EPISODES, SKILLS } from '../data/episodes.ts';
import { PAGES } from '../data/texts.ts';
import type { UI } from '../ui.ts';
import { SW } from '../view/screen.ts';
import { type Menu, type MenuItem, MenuPainter, type Opened } from './menu-drawing.ts';
import { keysFrom, type Options } from './options.ts';
import type { Stage } from './stage.ts';

/** The keys that open a menu in play close it again. */
const MENU_KEYS: Readonly<Record<string, readonly string[]>> = { read: ['F1'], slots: ['F2', 'F3'], main: ['KeyP'] };

/** All menus: they lie on a stack, and Escape takes the uppermost away. */
export class Menus {
  /** The action that waits for its new key. */
  rebinding: Action | null = null;
  private readonly ui: UI;
  private readonly stage: Stage;
  private readonly painter: MenuPainter;
  readonly pile = new CanvasMenu<Menu>({
    place: (index, { rows }) =>
      rows && { x: rows.x, y: rows.y + index * rows.step, width: rows.width, height: rows.step },
    sound: (name) => this.stage.audio.play({ move: 'm_move', choose: 'm_select', back: 'm_back' }[name]),
    left: () => this.closeMenus(),
  });
  private pendingEpisode = 0;

  constructor(ui: UI) {
    this.ui = ui;
    this.stage = ui.stage;
    this.painter = new MenuPainter(ui);
  }

  get menu(): Opened | undefined {
    return this.pile.menu;
  }

  draw(): void {
    if (this.menu) this.painter.draw(this.menu);
  }

  openMenu(menu: Menu): void {
    this.pile.open(menu);
    this.ui.turnTo('menu');
  }

  private closeMenus(): void {
    this.pile.close();
    if (this.ui.game && this.ui.game.mode !== 'gameover') this.ui.play.resumePlay();
    else this.ui.showTitle();
  }

  openMainMenu(): void {
    const label = (key: string) => this.stage.t(key);
    const hasGame = this.ui.game !== null;
    const lines: MenuItem[] = [
      ...(hasGame ? [] : this.ui.slots.continueItem()),
      { label: label('newGame'), act: () => this.openEpisodeMenu() },
      { label: label('sound'), act: () => this.openSoundMenu() },
      { label: label('control'), act: () => this.openControlMenu() },
      { label: label('view'), act: () => this.openMenu({ id: 'view', title: '', lines: [], custom: 'view' }) },
      { label: label('loadGame'), act: () => this.ui.slots.slotMenu(false) },
    ];
    if (hasGame) lines.push({ label: label('saveGame'), act: () => this.ui.slots.slotMenu(true) });
    lines.push({ label: label('readThis'), act: () => this.openReadThis() });
    if (hasGame) {
      lines.push({ label: label('endGame'), act: () => this.ui.messages.ask('confirmEnd', () => this.ui.endGame()) });
      lines.push({ label: label('backToGame'), act: () => this.closeMenus() });
    } else {
      lines.push({ label: label('highScores'), act: () => this.ui.showScores() });
      lines.push({ label: label('backToDemo'), act: () => this.ui.play.startDemo() });
    }
    lines.push({ label: label('quit'), act: () => this.quit() });
    this.openMenu({
      id: 'main',
      title: label('options'),
      lines,
      x: 76,
      y: 34,
      w: 168,
      chosen: hasGame ? lines.length - 2 : 0,
    });
  }

  quit(): void {
    this.ui.messages.ask('confirmQuit', () => {
      if (this.stage.host?.onExit) this.stage.host.onExit();
      else this.ui.endGame();
    });
  }

  private openEpisodeMenu(): void {
    const lines = EPISODES.map(({ name }, index) => ({
      label: `${this.stage.t('episode')} ${index + 1}`,
      sub: name[this.stage.lang],
      pic: this.stage.r.misc[`ep${index + 1}`],
      act: () => {
        this.pendingEpisode = index;
        this.openSkillMenu();
      },
    }));
    this.openMenu({
      id: 'episode',
      title: this.stage.t('whichEpisode'),
      lines,
      custom: 'episode',
      chosen: this.pendingEpisode,
    });
  }

  private openSkillMenu(): void {
    const lines = SKILLS.map((key, skill) => ({
      label: this.stage.t(key),
      act: () => this.ui.play.beginNew(this.pendingEpisode, skill),
    }));
    this.openMenu({ id: 'skill', title: this.stage.t('howTough'), lines, custom: 'skill', chosen: 1 });
  }

  /** An item that flips an option at once. */
  private toggle(key: string, option: 'mouse' | 'mouseMove' | 'alwaysRun' | 'digi' | 'music'): MenuItem {
    const turn = () => this.change({ [option]: !this.stage.options[option] });
    return {
      label: this.stage.t(key),
      value: () => this.stage.t(this.stage.options[option] ? 'on' : 'off'),
      act: turn,
      step: turn,
    };
  }

  private slider(key: string, slider: 'volSfx' | 'volMusic' | 'sens'): MenuItem {
    const least = slider === 'sens' ? 1 : 0;
    const step = (side: number) =>
      this.change({ [slider]: Math.max(least, Math.min(10, this.stage.options[slider] + side)) });
    return { label: this.stage.t(key), slider, step };
  }

  private change(part: Partial<Options>): void {
    this.stage.change(part);
    this.ui.play.applyKeys();
  }

  private openSoundMenu(): void {
    const modes = ['off', 'pc', 'adlib'] as const;
    const next = () => this.change({ sfx: modes[(modes.indexOf(this.stage.options.sfx) + 1) % modes.length]! });
    const lines: MenuItem[] = [
      { label: this.stage.t('sfx'), value: () => this.stage.t(`sfx_${this.stage.options.sfx}`), act: next, step: next },
      this.toggle('digi', 'digi'),
      this.slider('volSfx', 'volSfx'),
      this.toggle('music', 'music'),
      this.slider('volMusic', 'volMusic'),
    ];
    this.openMenu({ id: 'sound', title: this.stage.t('sound'), lines, x: 30, y: 56, w: 260 });
  }

  private openControlMenu(): void {
    const lines: MenuItem[] = [
      this.toggle('mouseEnabled', 'mouse'),
      this.slider('mouseSens', 'sens'),
      this.toggle('mouseMove', 'mouseMove'),
      this.toggle('alwaysRun', 'alwaysRun'),
      { label: this.stage.t('customize'), act: () => this.openKeyMenu() },
    ];
    this.openMenu({ id: 'control', title: this.stage.t('control'), lines, x: 40, y: 50, w: 240 });
  }

  private openKeyMenu(): void {
    const lines: MenuItem[] = ACTIONS.map((action) => ({
      label: this.stage.t(action),
      act: () => (this.rebinding = action),
    }));
    lines.push({ label: this.stage.t('resetKeys'), act: () => this.change({ keys: keysFrom() }) });
    this.openMenu({ id: 'keys', title: this.stage.t('control'), lines, custom: 'keys' });
  }

  openReadThis(): void {
    this.openMenu({ id: 'read', title: this.stage.t('readThis'), lines: [], custom: 'read', page: 0 });
  }

  // Keys and mouse

  menuKey(code: string): void {
    const { menu } = this;
    if (!menu || this.ui.slots.typing >= 0 || (this.rebinding && this.takeKey(code))) return;
    const side = { ArrowLeft: -1, ArrowRight: 1, WheelDown: -1, WheelUp: 1 }[code] ?? 0;
    if (code === 'Escape' || code === 'Backspace' || MENU_KEYS[menu.id]?.includes(code)) this.pile.back();
    else if (menu.custom === 'view') this.viewKey(code, side);
    else if (menu.custom === 'read') this.turnPage(menu, code, side);
    else if (code === 'F1') this.openReadThis();
    else this.pile.key(code);
  }

  private viewKey(code: string, side: number): void {
    if (code === 'Enter' || code === 'Space') this.pile.back();
    if (!side) return;
    const view = Math.max(4, Math.min(20, this.stage.options.view + side));
    this.change({ view });
    this.stage.r.setViewSize(view);
    this.stage.audio.play('m_move');
  }

  private turnPage(menu: Menu, code: string, side: number): void {
    const forward = side || (['Enter', 'Space', 'ArrowDown', 'PageDown'].includes(code) ? 1 : 0);
    const page = (menu.page ?? 0) + (['ArrowUp', 'PageUp'].includes(code) ? -1 : forward);
    if (page < 0) return;
    if (page >= PAGES.length) {
      this.pile.back();
      return;
    }
    menu.page = page;
    this.stage.audio.play('m_move');
  }

  private takeKey(code: string): boolean {
    const action = this.rebinding!;
    this.rebinding = null;
    if (code === 'Escape') return true;
    this.change({ keys: withKey(this.stage.options.keys, action, code) });
    this.stage.audio.play('m_select');
    return true;
  }

  /** The left button chooses, the right one goes back. */
  menuClick(x: number, y: number, button: number): void {
    const { menu } = this;
    if (!menu || this.ui.slots.typing >= 0) return;
    if (this.rebinding) this.rebinding = null;
    else if (button === 2 || menu.custom === 'view') this.pile.back();
    else if (button !== 0) return;
    else if (menu.custom === 'read') this.turnPage(menu, '', x < SW / 2 ? -1 : 1);
    else this.pile.click(x, y);
  }

  /** The pointer chooses the line it is over. */
  menuHover(x: number, y: number): void {
    if (this.ui.slots.typing < 0) this.pile.move(x, y);
  }
}
