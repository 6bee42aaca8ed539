import { withKey } from '#kits/games/input.ts';
import { ACTIONS } from '../data/controls.ts';
import { EPISODES, SKILLS } from '../data/episodes.ts';
import { PAGES } from '../data/texts.ts';
import { SW } from '../view/screen.ts';
import { type Menu, MenuDrawing, type MenuItem, type Screen } from './menu-drawing.ts';
import { keysFrom, type Options } from './options.ts';

/** The keys that open a menu in play close it again. */
const MENU_KEYS: Readonly<Record<string, readonly string[]>> = { read: ['F1'], slots: ['F2', 'F3'], main: ['KeyP'] };

/** All menus: they lie on a stack, and Escape takes the uppermost away. */
export abstract class Menus extends MenuDrawing {
  private message = '';
  private beforeMessage: Screen = 'title';
  private onConfirm: (() => void) | undefined;
  private onRefuse: (() => void) | undefined;
  protected pendingEpisode = 0;

  protected abstract beginNew(episode: number, skill: number): void;
  protected abstract resumePlay(): void;
  protected abstract showTitle(): void;
  protected abstract showScores(): void;
  protected abstract endGame(): void;
  protected abstract startDemo(): void;
  protected abstract slotMenu(save: boolean): void;
  /** The line that goes on with the last game, if there is one. */
  protected abstract continueItem(): MenuItem[];
  protected abstract applyKeys(): void;

  openMenu(menu: Menu): void {
    this.menus.open(menu);
    this.screen = 'menu';
  }

  closeMenus(): void {
    this.menus.close();
    if (this.game && this.game.mode !== 'gameover') this.resumePlay();
    else this.showTitle();
  }

  openMainMenu(): void {
    const { t } = this;
    const label = (key: string) => t.call(this, key);
    const hasGame = this.game !== null;
    const lines: MenuItem[] = [
      ...(hasGame ? [] : this.continueItem()),
      { label: label('newGame'), act: () => this.openEpisodeMenu() },
      { label: label('sound'), act: () => this.openSoundMenu() },
      { label: label('control'), act: () => this.openControlMenu() },
      { label: label('view'), act: () => this.openMenu({ id: 'view', title: '', lines: [], custom: 'view' }) },
      { label: label('loadGame'), act: () => this.slotMenu(false) },
    ];
    if (hasGame) lines.push({ label: label('saveGame'), act: () => this.slotMenu(true) });
    lines.push({ label: label('readThis'), act: () => this.openReadThis() });
    if (hasGame) {
      lines.push({ label: label('endGame'), act: () => this.ask('confirmEnd', () => this.endGame()) });
      lines.push({ label: label('backToGame'), act: () => this.closeMenus() });
    } else {
      lines.push({ label: label('highScores'), act: () => this.showScores() });
      lines.push({ label: label('backToDemo'), act: () => this.startDemo() });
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

  protected quit(): void {
    this.ask('confirmQuit', () => {
      if (this.host?.onExit) this.host.onExit();
      else this.endGame();
    });
  }

  private openEpisodeMenu(): void {
    const lines = EPISODES.map(({ name }, index) => ({
      label: `${this.t('episode')} ${index + 1}`,
      sub: name[this.lang],
      pic: this.r.misc[`ep${index + 1}`],
      act: () => {
        this.pendingEpisode = index;
        this.openSkillMenu();
      },
    }));
    this.openMenu({
      id: 'episode',
      title: this.t('whichEpisode'),
      lines,
      custom: 'episode',
      chosen: this.pendingEpisode,
    });
  }

  private openSkillMenu(): void {
    const lines = SKILLS.map((key, skill) => ({
      label: this.t(key),
      act: () => this.beginNew(this.pendingEpisode, skill),
    }));
    this.openMenu({ id: 'skill', title: this.t('howTough'), lines, custom: 'skill', chosen: 1 });
  }

  /** An item that flips an option at once. */
  private toggle(key: string, option: 'mouse' | 'mouseMove' | 'alwaysRun' | 'digi' | 'music'): MenuItem {
    const turn = () => this.change({ [option]: !this.options[option] });
    return { label: this.t(key), value: () => this.t(this.options[option] ? 'on' : 'off'), act: turn, step: turn };
  }

  private slider(key: string, slider: 'volSfx' | 'volMusic' | 'sens'): MenuItem {
    const least = slider === 'sens' ? 1 : 0;
    const step = (side: number) =>
      this.change({ [slider]: Math.max(least, Math.min(10, this.options[slider] + side)) });
    return { label: this.t(key), slider, step };
  }

  private change(part: Partial<Options>): void {
    Object.assign(this.options, part);
    this.saveOptions();
    this.applyAudio();
    this.applyKeys();
  }

  private openSoundMenu(): void {
    const modes = ['off', 'pc', 'adlib'] as const;
    const next = () => this.change({ sfx: modes[(modes.indexOf(this.options.sfx) + 1) % modes.length]! });
    const lines: MenuItem[] = [
      { label: this.t('sfx'), value: () => this.t(`sfx_${this.options.sfx}`), act: next, step: next },
      this.toggle('digi', 'digi'),
      this.slider('volSfx', 'volSfx'),
      this.toggle('music', 'music'),
      this.slider('volMusic', 'volMusic'),
    ];
    this.openMenu({ id: 'sound', title: this.t('sound'), lines, x: 30, y: 56, w: 260 });
  }

  private openControlMenu(): void {
    const lines: MenuItem[] = [
      this.toggle('mouseEnabled', 'mouse'),
      this.slider('mouseSens', 'sens'),
      this.toggle('mouseMove', 'mouseMove'),
      this.toggle('alwaysRun', 'alwaysRun'),
      { label: this.t('customize'), act: () => this.openKeyMenu() },
    ];
    this.openMenu({ id: 'control', title: this.t('control'), lines, x: 40, y: 50, w: 240 });
  }

  private openKeyMenu(): void {
    const lines: MenuItem[] = ACTIONS.map((action) => ({
      label: this.t(action),
      act: () => (this.rebinding = action),
    }));
    lines.push({ label: this.t('resetKeys'), act: () => this.change({ keys: keysFrom() }) });
    this.openMenu({ id: 'keys', title: this.t('control'), lines, custom: 'keys' });
  }

  protected openReadThis(): void {
    this.openMenu({ id: 'read', title: this.t('readThis'), lines: [], custom: 'read', page: 0 });
  }

  // Keys and mouse

  menuKey(code: string): void {
    const { menu } = this;
    if (!menu || this.typing >= 0 || (this.rebinding && this.takeKey(code))) return;
    const side = { ArrowLeft: -1, ArrowRight: 1 }[code] ?? 0;
    if (code === 'Escape' || code === 'Backspace' || MENU_KEYS[menu.id]?.includes(code)) this.menus.back();
    else if (menu.custom === 'view') this.viewKey(code, side);
    else if (menu.custom === 'read') this.turnPage(menu, code, side);
    else if (code === 'F1') this.openReadThis();
    else this.menus.key(code);
  }

  private viewKey(code: string, side: number): void {
    if (code === 'Enter' || code === 'Space') this.menus.back();
    if (!side) return;
    const view = Math.max(4, Math.min(20, this.options.view + side));
    this.change({ view });
    this.r.setViewSize(view);
    this.audio.play('m_move');
  }

  private turnPage(menu: Menu, code: string, side: number): void {
    const forward = side || (['Enter', 'Space', 'ArrowDown', 'PageDown'].includes(code) ? 1 : 0);
    const page = (menu.page ?? 0) + (['ArrowUp', 'PageUp'].includes(code) ? -1 : forward);
    if (page < 0) return;
    if (page >= PAGES.length) {
      this.menus.back();
      return;
    }
    menu.page = page;
    this.audio.play('m_move');
  }

  private takeKey(code: string): boolean {
    const action = this.rebinding!;
    this.rebinding = null;
    if (code === 'Escape') return true;
    this.change({ keys: withKey(this.options.keys, action, code) });
    this.audio.play('m_select');
    return true;
  }

  menuClick(x: number, y: number): void {
    const { menu } = this;
    if (!menu || this.typing >= 0) return;
    if (this.rebinding) this.rebinding = null;
    else if (menu.custom === 'read') this.turnPage(menu, '', x < SW / 2 ? -1 : 1);
    else this.menus.click(x, y);
  }

  /** The pointer chooses the line it is over. */
  menuHover(x: number, y: number): void {
    if (this.typing < 0) this.menus.move(x, y);
  }

  // Messages

  /** A message over what is shown; any key takes it away. */
  showMsg(text: string, onConfirm?: () => void, onRefuse?: () => void): void {
    if (this.screen !== 'msg') this.beforeMessage = this.screen;
    this.message = text;
    this.onConfirm = onConfirm;
    this.onRefuse = onRefuse;
    this.screen = 'msg';
  }

  protected ask(key: string, onConfirm: () => void, onRefuse?: () => void): void {
    this.showMsg(this.t(key), onConfirm, onRefuse);
  }

  msgKey(code: string): void {
    const { onConfirm, onRefuse } = this;
    const agrees = ['Enter', 'NumpadEnter', 'KeyY', 'Space'].includes(code);
    if (onConfirm && !agrees && !['Escape', 'KeyN', 'Backspace'].includes(code)) return;
    this.screen = this.beforeMessage;
    this.onConfirm = this.onRefuse = undefined;
    this.audio.play(agrees ? 'm_select' : 'm_back');
    if (onConfirm && agrees) onConfirm();
    else if (onRefuse) onRefuse();
    else if (this.screen === 'play') this.resumePlay();
  }

  protected drawMessage(): void {
    this.drawMsgBox(this.message);
  }

  /** What lies behind a message. */
  protected get shownScreen(): Screen {
    return this.screen === 'msg' ? this.beforeMessage : this.screen;
  }
}
