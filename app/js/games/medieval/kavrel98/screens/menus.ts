/*
 * Puts together the title page and the pause page, and the saving, loading and settings pages they
 * lead to. Each page is a list of actions handed to ui.panels; a pick goes on to the bookmark, the
 * saves, the settings or the Screens that own the map and the deeds. The title page can be shown
 * with no game under way, whereas pause and save read ui.play and need one. Entries that lead to a
 * further page carry `stays`.
 */
import { settingRows } from '#kits/games/setting-rows.ts';
import { make } from '#lib/make.ts';
import * as Save from '../play/save.ts';
import type { UI } from '../ui.ts';
import { openSides } from './creation.ts';
import { showMaking } from './parts.ts';
import type { Screens } from './screens.ts';

/** The title, the pause, and what both lead to. */
export class Menus {
  private readonly ui: UI;
  private readonly screens: Screens;

  constructor(ui: UI, screens: Screens) {
    this.ui = ui;
    this.screens = screens;
  }

  title(isAgain = false): void {
    const { ui } = this;
    const { panels, saves } = ui;
    // A call made to refresh the title does nothing when another page has taken its place, so it
    // can't close what the player has since opened.
    if (isAgain && !panels.element.querySelector('.kvr-title')) return;
    panels.close();
    const { newest } = saves;
    const { bookmark } = ui.keeping;
    // A moment ago it was played, and is still being written.
    const played = bookmark.waiting('auto');
    // With neither a waiting record nor a save there is no name, and the button says just that one
    // goes on.
    const name = played ? Save.title(played.meta) : newest?.name;
    // The body is a function, so the share is read when the page is built: 0.427 made gives 43%.
    const body = () => {
      const bar = make('div', 'game-panel-bar kvr-making');
      bar.style.setProperty('--share', `${Math.round(ui.made * 100)}%`);
      const box = make(
        'div',
        'kvr-title',
        make('h1', '', 'КАВРЕЛ'),
        make('p', '', 'Край, где теряют руки и покупают крюки'),
      );
      if (!ui.ready) {
        box.append(bar);
        // The bar leaves by itself when the land is done, without the page being built anew.
        ui.whenReady(() => bar.remove());
      }
      return box;
    };
    // Escape does nothing here, as there is no game to go back to. Entries that depend on a
    // bookmark, a save or a way out are spread in from an empty list when that is lacking.
    panels.open({
      body,
      escape: 'nothing',
      className: 'kvr-menu',
      actions: [
        ...(bookmark.isThere ? [{ label: name ? `Продолжить: ${name}` : 'Продолжить', act: () => this.goOn() }] : []),
        { label: 'Новая игра', stays: true, act: () => openSides(this.ui) },
        ...(newest ? [{ label: 'Загрузить', stays: true, act: () => this.load() }] : []),
        { label: 'Настройки', stays: true, act: () => this.options() },
        { label: 'Клавиши', stays: true, act: () => panels.keys() },
        { label: 'Кто это сделал', stays: true, act: () => this.credits() },
        ...(ui.stage.host.onExit ? [{ label: 'Выйти', act: () => ui.stage.host.onExit?.() }] : []),
      ],
    });
  }

  private goOn(): void {
    // Returns at once if the land is ready; otherwise its waiting page is up before the bookmark
    // is asked to go on.
    showMaking(this.ui);
    this.ui.keeping.bookmark.goOn();
  }

  private credits(): void {
    void this.ui.panels.message(
      'Землю насыпали лопатой: Ф. Грабарь.\nРуки рисовал левша Кунцев, оттого левые лучше.\nУдары ставил человек с синяком, имени не назвал.\nМузыка: А. Струнина, пальцы в бинтах.\nМедведь: сам.\n\nПри создании потеряны один мизинец (найден) и две весны.',
      'Стожар, 1998',
    );
  }

  /**
   * Call it while a game is under way: the class name is taken from the player's team, and a null
   * play would throw here.
   */
  pause(): void {
    const { ui } = this;
    ui.panels.open({
      title: 'Передышка',
      className: `kvr-side-${ui.play!.S.player.team}`,
      actions: [
        { label: 'Дальше', act: () => {} },
        { label: 'Сохранить', stays: true, act: () => this.save() },
        { label: 'Загрузить', stays: true, act: () => this.load() },
        { label: 'Карта', stays: true, act: () => this.screens.map() },
        { label: 'Дела', stays: true, act: () => this.screens.deeds() },
        { label: 'Настройки', stays: true, act: () => this.options() },
        { label: 'Клавиши', stays: true, act: () => ui.panels.keys() },
        { label: 'В главное меню', act: () => ui.toTitle() },
      ],
    });
  }

  private save(): void {
    const { saves, panels, keeping, play } = this.ui;
    // Gives the reason why one can't save now, if there is one; that is told in place of the list
    // of saves.
    const why = Save.blocked(play!.S);
    if (why) void panels.message(why);
    else
      panels.save(
        saves,
        () => Save.title(keeping.record.meta),
        () => keeping.record,
      );
  }

  /**
   * Serves both the title and the pause; the record that is picked replaces what is played through
   * keeping.open.
   */
  private load(): void {
    const { saves, panels, keeping } = this.ui;
    panels.load(saves, (record) => keeping.open(record));
  }

  private options(): void {
    const { ui } = this;
    // The callback passes setOption the volume that the settings hold already, so the value stays
    // and is put to use again.
    const rows = settingRows(ui.settings, () => ui.setOption('volume', ui.settings.values.volume));
    // Choices are keyed by text while the settings hold numbers, so each such row converts both
    // ways: 300 is read as '300' and set again as 300. A new choice needs a key that Number can
    // read.
    const lines = {
      '240': '240 строк',
      '300': '300 строк',
      '480': '480 строк',
      '600': '600 строк',
      '720': '720 строк',
    };
    ui.panels.options('Настройки', [
      rows.level('volume', 'Звук', { to: 100, step: 5 }),
      rows.level('music', 'Музыка', { to: 100, step: 5 }),
      rows.level('mouse', 'Скорость мыши'),
      rows.flag('invert', 'Мышь наоборот'),
      rows.level('brightness', 'Яркость'),
      {
        label: 'Картинка',
        choices: lines,
        get: () => `${ui.settings.values.lines}`,
        set: (value: string) => ui.setOption('lines', Number(value)),
      },
      rows.flag('dither', 'Шестнадцать бит'),
      {
        label: 'Деревья целиком',
        choices: { '50': 'рядом', '90': 'средне', '140': 'далеко' },
        // The value has to print exactly as one of the keys for its choice to be found.
        get: () => `${ui.settings.values.treeRadius}`,
        set: (value: string) => ui.setOption('treeRadius', Number(value)),
      },
      {
        label: 'Трава',
        choices: { '0': 'нет', '1': 'редкая', '2': 'густая', '3': 'дальше' },
        // Keys that look like whole numbers are listed in ascending order, however they are
        // written, so the choices run from least to most.
        get: () => `${ui.settings.values.detail}`,
        set: (value: string) => ui.setOption('detail', Number(value)),
      },
      rows.flag('border', 'Земля за краем'),
    ]);
  }
}
