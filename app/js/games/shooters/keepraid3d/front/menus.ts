import { ACTIONS } from '../data/controls.ts';
import { EPISODES, SKILLS } from '../data/episodes.ts';
import { PAGES } from '../data/texts.ts';
import { SW } from '../view/screen.ts';
import { type Menu, MenuDrawing, type MenuItem, type Screen } from './menu-drawing.ts';
import { keysFrom, type Options } from './options.ts';

/** All menus: they lie on a stack, and Escape takes the uppermost away. */
export abstract class Menus extends MenuDrawing {
  private message = '';
  private beforeMessage: Screen = 'title';
  private onConfirm: (() => void) | undefined;
  protected pendingEpisode = 0;

  protected abstract newGame(episode: number, skill: number): void;
  protected abstract resumePlay(): void;
  protected abstract showTitle(): void;
  protected abstract showScores(): void;
  protected abstract endGame(): void;
  protected abstract startDemo(): void;
  protected abstract slotMenu(save: boolean): void;
  protected abstract typeKey(event: KeyboardEvent): boolean;

  openMenu(menu: Omit<Menu, 'cur'> & { cur?: number }): void {
    this.menuStack.push({ cur: 0, ...menu });
    this.screen = 'menu';
  }

  private back(): void {
    this.audio.play('m_back');
    this.menuStack.pop();
    if (!this.menu) this.closeMenus();
  }

  closeMenus(): void {
    this.menuStack = [];
    if (this.game && this.game.mode !== 'gameover') this.resumePlay();
    else this.showTitle();
  }

  openMainMenu(): void {
    const { t } = this;
    const label = (key: string) => t.call(this, key);
    const hasGame = this.game !== null;
    const items: MenuItem[] = [
      { label: label('newGame'), act: () => this.openEpisodeMenu() },
      { label: label('sound'), act: () => this.openSoundMenu() },
      { label: label('control'), act: () => this.openControlMenu() },
      { label: label('view'), act: () => this.openMenu({ id: 'view', title: '', items: [], custom: 'view' }) },
      { label: label('loadGame'), act: () => this.slotMenu(false) },
    ];
    if (hasGame) items.push({ label: label('saveGame'), act: () => this.slotMenu(true) });
    items.push({ label: label('readThis'), act: () => this.openReadThis() });
    if (hasGame) {
      items.push({ label: label('endGame'), act: () => this.ask('confirmEnd', () => this.endGame()) });
      items.push({ label: label('backToGame'), act: () => this.closeMenus() });
    } else {
      items.push({ label: label('highScores'), act: () => this.showScores() });
      items.push({ label: label('backToDemo'), act: () => this.startDemo() });
    }
    items.push({ label: label('quit'), act: () => this.quit() });
    this.openMenu({
      id: 'main',
      title: label('options'),
      items,
      x: 76,
      y: 34,
      w: 168,
      cur: hasGame ? items.length - 2 : 0,
    });
  }

  protected quit(): void {
    this.ask('confirmQuit', () => {
      if (this.host) this.host.onExit();
      else this.endGame();
    });
  }

  private openEpisodeMenu(): void {
    const items = EPISODES.map(({ name }, index) => ({
      label: `${this.t('episode')} ${index + 1}`,
      sub: name[this.lang],
      pic: this.r.misc[`ep${index + 1}`],
      act: () => {
        this.pendingEpisode = index;
        this.openSkillMenu();
      },
    }));
    this.openMenu({ id: 'episode', title: this.t('whichEpisode'), items, custom: 'episode', cur: this.pendingEpisode });
  }

  private openSkillMenu(): void {
    const items = SKILLS.map((key, skill) => ({
      label: this.t(key),
      act: () => this.newGame(this.pendingEpisode, skill),
    }));
    this.openMenu({ id: 'skill', title: this.t('howTough'), items, custom: 'skill', cur: 1 });
  }

  /** An item that flips an option at once. */
  private toggle(key: string, option: 'mouse' | 'mouseMove' | 'alwaysRun' | 'digi' | 'music'): MenuItem {
    return {
      label: this.t(key),
      value: () => this.t(this.options[option] ? 'on' : 'off'),
      act: () => this.change({ [option]: !this.options[option] }),
    };
  }

  private change(part: Partial<Options>): void {
    Object.assign(this.options, part);
    this.saveOptions();
    this.applyAudio();
  }

  private openSoundMenu(): void {
    const modes = ['off', 'pc', 'adlib'] as const;
    const next = () => modes[(modes.indexOf(this.options.sfx) + 1) % modes.length]!;
    const items: MenuItem[] = [
      { label: this.t('sfx'), value: () => this.t(`sfx_${this.options.sfx}`), act: () => this.change({ sfx: next() }) },
      this.toggle('digi', 'digi'),
      { label: this.t('volSfx'), slider: 'volSfx' },
      this.toggle('music', 'music'),
      { label: this.t('volMusic'), slider: 'volMusic' },
    ];
    this.openMenu({ id: 'sound', title: this.t('sound'), items, x: 30, y: 56, w: 260 });
  }

  private openControlMenu(): void {
    const items: MenuItem[] = [
      this.toggle('mouseEnabled', 'mouse'),
      { label: this.t('mouseSens'), slider: 'sens' },
      this.toggle('mouseMove', 'mouseMove'),
      this.toggle('alwaysRun', 'alwaysRun'),
      { label: this.t('customize'), act: () => this.openKeyMenu() },
    ];
    this.openMenu({ id: 'control', title: this.t('control'), items, x: 40, y: 50, w: 240 });
  }

  private openKeyMenu(): void {
    const items: MenuItem[] = ACTIONS.map((action) => ({
      label: this.t(action),
      act: () => (this.rebinding = action),
    }));
    items.push({ label: this.t('resetKeys'), act: () => this.change({ keys: keysFrom() }) });
    this.openMenu({ id: 'keys', title: this.t('control'), items, custom: 'keys' });
  }

  protected openReadThis(): void {
    this.openMenu({ id: 'read', title: this.t('readThis'), items: [], custom: 'read', page: 0 });
  }

  // Keys and mouse

  menuKey(event: KeyboardEvent): void {
    const { menu } = this;
    if (!menu || (this.rebinding && this.takeKey(event.code)) || this.typeKey(event)) return;
    const step = { ArrowUp: -1, ArrowDown: 1 }[event.code] ?? 0;
    const side = { ArrowLeft: -1, ArrowRight: 1 }[event.code] ?? 0;
    if (event.code === 'Escape' || event.code === 'Backspace') this.back();
    else if (menu.custom === 'view') this.viewKey(event.code, side);
    else if (menu.custom === 'read') this.turnPage(menu, event.code, side);
    else if (step && menu.items.length) {
      menu.cur = (menu.cur + step + menu.items.length) % menu.items.length;
      this.audio.play('m_move');
    } else if (side) this.slide(menu.items[menu.cur], side);
    else if (['Enter', 'NumpadEnter', 'Space'].includes(event.code)) this.choose(menu);
  }

  private choose(menu: Menu): void {
    const item = menu.items[menu.cur];
    if (!item) return;
    if (item.act) {
      this.audio.play('m_select');
      item.act();
    } else this.slide(item, 1);
  }

  private slide(item: MenuItem | undefined, side: number): void {
    if (!item?.slider) {
      if (item?.value) item.act?.();
      return;
    }
    const least = item.slider === 'sens' ? 1 : 0;
    this.change({ [item.slider]: Math.max(least, Math.min(10, this.options[item.slider] + side)) });
    this.audio.play('m_move');
  }

  private viewKey(code: string, side: number): void {
    if (code === 'Enter' || code === 'Space') this.back();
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
      this.back();
      return;
    }
    menu.page = page;
    this.audio.play('m_move');
  }

  /** The pressed key becomes the first of the action, its old first the second; the key leaves all other actions. */
  private takeKey(code: string): boolean {
    const action = this.rebinding!;
    this.rebinding = null;
    if (code === 'Escape') return true;
    const keys = { ...this.options.keys };
    for (const other of ACTIONS) keys[other] = keys[other].filter((known) => known !== code);
    keys[action] = [code, ...keys[action]].slice(0, 2);
    this.change({ keys });
    this.audio.play('m_select');
    return true;
  }

  menuClick(x: number, y: number): void {
    const { menu } = this;
    if (!menu || this.rebinding) return;
    if (menu.custom === 'read') {
      this.turnPage(menu, '', x < SW / 2 ? -1 : 1);
      return;
    }
    const index = menu.hit?.(x, y) ?? -1;
    if (index < 0 || index >= menu.items.length) return;
    menu.cur = index;
    this.menuKey(new KeyboardEvent('keydown', { code: 'Enter', key: 'Enter' }));
  }

  /** The pointer chooses the line it is over. */
  menuHover(x: number, y: number): void {
    const { menu } = this;
    const index = menu?.hit?.(x, y) ?? -1;
    if (menu && index >= 0 && index < menu.items.length && !this.typedName(menu.cur)) menu.cur = index;
  }

  // Messages

  /** A message over what is shown; any key takes it away. */
  showMsg(text: string, onConfirm?: () => void): void {
    if (this.screen !== 'msg') this.beforeMessage = this.screen;
    this.message = text;
    this.onConfirm = onConfirm;
    this.screen = 'msg';
  }

  private ask(key: string, onConfirm: () => void): void {
    this.showMsg(this.t(key), onConfirm);
  }

  msgKey(event: Pick<KeyboardEvent, 'code'>): void {
    const { onConfirm } = this;
    const agrees = ['Enter', 'NumpadEnter', 'KeyY', 'Space'].includes(event.code);
    if (onConfirm && !agrees && !['Escape', 'KeyN', 'Backspace'].includes(event.code)) return;
    this.screen = this.beforeMessage;
    this.onConfirm = undefined;
    this.audio.play(agrees ? 'm_select' : 'm_back');
    if (onConfirm && agrees) onConfirm();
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
