import { settingRows } from '#kits/games/setting-rows.ts';
import { make } from '#lib/make.ts';
import type { UI } from '../ui.ts';
import { button } from './parts.ts';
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
    if (isAgain && !panels.element.querySelector('.kvr-title')) return;
    panels.close();
    const { newest } = saves;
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
        ui.whenReady(() => bar.remove());
      }
      return box;
    };
    panels.open({
      body,
      escape: 'nothing',
      className: 'kvr-menu',
      actions: [
        ...(newest ? [{ label: `Продолжить: ${newest.name}`, act: () => void ui.loadFrom(newest.slot) }] : []),
        { label: 'Новая игра', stays: true, act: () => this.screens.start() },
        ...(newest ? [{ label: 'Загрузить', stays: true, act: () => this.load() }] : []),
        { label: 'Настройки', stays: true, act: () => this.options() },
        { label: 'Клавиши', stays: true, act: () => panels.keys() },
        { label: 'Кто это сделал', stays: true, act: () => this.credits() },
        ...(ui.stage.host.onExit ? [{ label: 'Выйти', act: () => ui.stage.host.onExit?.() }] : []),
      ],
    });
  }

  private credits(): void {
    void this.ui.panels.message(
      'Землю насыпали лопатой: Ф. Грабарь.\nРуки рисовал левша Кунцев, оттого левые лучше.\nУдары ставил человек с синяком, имени не назвал.\nМузыка: А. Струнина, пальцы в бинтах.\nМедведь: сам.\n\nПри создании потеряны один мизинец (найден) и две весны.',
      'Стожар, 1998',
    );
  }

  pause(): void {
    const { ui } = this;
    ui.input.unlockPointer();
    ui.panels.open({
      title: 'Передышка',
      className: `kvr-side-${ui.play!.S.player.team}`,
      escape: () => ui.closeAll(),
      actions: [
        { label: 'Дальше', act: () => ui.closeAll() },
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

  private slots(choose: (slot: number | string) => void, slots: readonly (number | string)[]): Node {
    const { list } = this.ui.saves;
    const rows = slots.map((slot) => {
      const save = list.find((one) => one.slot === slot);
      const line = button(
        save?.isDamaged ? 'Не читается' : save?.name || 'Пусто',
        () => choose(slot),
        save?.time ? new Date(save.time).toLocaleString('ru', { dateStyle: 'short', timeStyle: 'short' }) : '',
      );
      if (save?.picture) line.prepend(Object.assign(make('img'), { src: save.picture, alt: '' }));
      return line;
    });
    return make('div', 'game-panel-slots', ...rows);
  }

  private save(): void {
    const { ui } = this;
    const choose = async (slot: number | string) => {
      const why = await ui.saveTo(slot);
      ui.panels.back();
      if (why) void ui.panels.message(why);
      else ui.hud.toast('Сохранено');
    };
    ui.panels.open({
      title: 'Сохранить',
      body: () =>
        this.slots(
          (slot) => void choose(slot),
          Array.from({ length: ui.saves.slots }, (_, slot) => slot),
        ),
      actions: [{ label: 'Назад', act: () => {} }],
    });
  }

  private load(): void {
    const { ui } = this;
    const slots = ui.saves.list.map(({ slot }) => slot);
    ui.panels.open({
      title: 'Загрузить',
      body: () => (slots.length ? this.slots((slot) => void ui.loadFrom(slot), slots) : make('p', '', 'Пусто')),
      actions: [{ label: 'Назад', act: () => {} }],
    });
  }

  private options(): void {
    const { ui } = this;
    const rows = settingRows(ui.settings, () => ui.setOption('volume', ui.settings.values.volume));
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
        get: () => `${ui.settings.values.treeRadius}`,
        set: (value: string) => ui.setOption('treeRadius', Number(value)),
      },
      {
        label: 'Трава',
        choices: { '0': 'нет', '1': 'редкая', '2': 'густая', '3': 'дальше' },
        get: () => `${ui.settings.values.detail}`,
        set: (value: string) => ui.setOption('detail', Number(value)),
      },
      rows.flag('border', 'Земля за краем'),
    ]);
  }
}
