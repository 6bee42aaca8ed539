/*
 * Builds the title menu, the choice of side, settings, pause, the defeat panel and the closing
 * tally. Each method puts together a list of actions or a text and hands it to `ui.panels` or
 * `ui.S`; the actions call back into `ui` and `bookmark`, which do the real work of starting,
 * loading and leaving. Entries that lead on to another panel, or leave the player in the menu
 * after saving, carry `stays`; those that lead out of it do not.
 */
import type { PanelAction } from '#kits/games/panels.ts';
import { settingRows } from '#kits/games/setting-rows.ts';
import { make } from '#lib/make.ts';
import { wakeUp } from '../rules/days.ts';
import type { Game } from '../rules/game.ts';
import type { Side } from '../rules/records.ts';
import { STARTS } from '../rules/tables.ts';
import type { UI } from './ui.ts';

/** What one chooses before, between and after the fights. */
export class Menus {
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  title(): void {
    this.ui.panels.close();
    const { bookmark } = this.ui;
    // Entries that cannot work are left out, not greyed. The list is put together once per call,
    // so a bookmark or save made later shows up when `title` is called again.
    const list: PanelAction[] = [
      ...(bookmark.isThere ? [{ label: 'Продолжить', act: () => bookmark.goOn() }] : []),
      { label: 'Новая игра', stays: true, act: () => this.chooseSide() },
      ...(this.ui.saves.newest
        ? [
            {
              label: 'Загрузить',
              stays: true,
              act: () => this.ui.panels.load(this.ui.saves, (data) => this.ui.resume(data)),
            },
          ]
        : []),
      { label: 'Письмо', stays: true, act: () => this.ui.S.letter() },
      { label: 'Настройки', stays: true, act: () => this.settings() },
      { label: 'Об игре', stays: true, act: () => this.credits() },
      ...(this.ui.stage.host.onExit ? [{ label: 'Выход', act: () => this.ui.stage.host.onExit?.() }] : []),
    ];
    const body = () =>
      make('div', 'twn-logo', make('h1', '', 'TRUNDLEWAIN'), make('p', '', 'Долина! Одна! Хозяев трое!'));
    // Escape does nothing here, as there is no running game behind the title to go back to.
    this.ui.panels.open({ body, actions: list, escape: 'nothing', className: 'twn twn-title' });
  }

  private chooseSide(): void {
    const choose = (fac: Side): PanelAction => ({
      label: STARTS[fac].title,
      stays: true,
      // The game does not start on choosing a side but after the name is given, and then through
      // `bookmark.begin`, which receives the start as a callback. An empty name becomes «Никто».
      act: () =>
        this.ui.panels.ask(
          'Как вас кричать?',
          { elf: 'Листик', emp: 'Грибов', evil: 'Злюка' }[fac],
          (name) => this.ui.bookmark.begin(() => this.ui.newGame(fac, name || 'Никто')),
          18,
          'Так и кричите!',
        ),
    });
    const about = {
      elf: 'Лес! Дуб! Ни одного налога!',
      emp: 'Форма! Каша! Три выговора!',
      evil: 'Плащ! Смех! Мыло не ваше!',
    };
    const body = () =>
      make(
        'div',
        'twn-sides',
        ...(['elf', 'emp', 'evil'] as const).map((fac) =>
          make('p', `is-${fac}`, make('b', '', `${STARTS[fac].title}. `), about[fac]),
        ),
      );
    this.ui.panels.open({
      title: 'Выбирайте! Подходите!',
      body,
      actions: [choose('elf'), choose('emp'), choose('evil'), { label: 'Назад', act: () => {} }],
      className: 'twn',
    });
  }

  private settings(): void {
    const rows = settingRows(this.ui.options, () => this.ui.applySettings());
    // The position of a name in the list is the stored number: «Тонкая» is entry 2, shown as the
    // string "2" and stored as the number 2. A name inserted in the middle would change what
    // existing settings mean, so new ones belong at the end.
    const step = (name: 'res' | 'hardness', label: string, names: readonly string[]) => ({
      label,
      get: () => String(this.ui.options.values[name]),
      set: (value: string) => {
        this.ui.options.change({ [name]: Number(value) });
        // Comes after the change, so that what is applied is the new value.
        this.ui.applySettings();
      },
      choices: Object.fromEntries(names.map((one, at) => [String(at), one])),
    });
    this.ui.panels.options('Настройки', [
      rows.level('effects', 'Звук'),
      rows.level('music', 'Музыка'),
      rows.level('mouse', 'Скорость мыши'),
      rows.flag('invert', 'Мышь наоборот'),
      rows.level('light', 'Яркость'),
      step('res', 'Картина', ['Крупная', 'Средняя', 'Тонкая', 'Вся']),
      step('hardness', 'Враги', ['Сонные', 'Бодрые', 'Злые']),
    ]);
  }

  private credits(): void {
    this.ui.S.note(
      'Об игре',
      'TRUNDLEWAIN! Сделано в сарае! Сарай цел!\n\nДолину копали: Oxbow Nine, девять человек и вол.\n\nВола звали Кредит. Он ходил медленно, но проценты были хорошие.\n\nОтдельное спасибо соседям! Они кричали через забор, мы записывали!',
    );
  }

  pause(): void {
    // Keeps the pause panel from opening over the title or in any state other than play.
    if (this.ui.state !== 'play') return;
    this.ui.panels.open({
      title: 'Привал',
      className: 'twn',
      actions: [
        { label: 'Дальше', act: () => {} },
        { label: 'Приказы', stays: true, act: () => this.ui.S.orders() },
        { label: 'Сумка', stays: true, act: () => this.ui.S.bag() },
        { label: 'Сохранить', stays: true, act: () => this.ui.keepInSlot() },
        {
          label: 'Загрузить',
          stays: true,
          act: () => this.ui.panels.load(this.ui.saves, (data) => this.ui.resume(data)),
        },
        { label: 'Настройки', stays: true, act: () => this.settings() },
        { label: 'Клавиши', stays: true, act: () => this.ui.panels.keys() },
        { label: 'Главное меню', act: () => this.ui.leave() },
      ],
    });
  }

  fallen(game: Game): void {
    const { bookmark } = this.ui;
    const wake = () => {
      // Runs before the rest because it moves the hero on from his fall: the yaw is read
      // afterwards, and the sum it returns picks the message. A loss of 0 gives the free version.
      const lost = wakeUp(game);
      this.ui.yaw = game.player.yaw;
      // Emptied in place, as `toasts` is readonly and the `Hud` goes on using the same array.
      // Toasts do not age while the hero is dead, so old ones would otherwise come back beside the
      // new. It has to precede the two calls below, or their messages would be wiped as well.
      this.ui.hud.toasts.length = 0; // What the fight has taught is over, and so is what broke.
      this.ui.toast(
        lost ? `Вас донесли свои! Носилки стоили ${lost} зол.!` : 'Вас донесли свои! Бесплатно! Ворчали!',
        '#e0d0a0',
      );
      this.ui.toast('Назад далеко? Карта {map}! Щёлкните по месту, довезут!', '#ffe08a');
    };
    // Escape is shut off here too: the hero is dead, and one of the listed ways on must be taken.
    this.ui.panels.open({
      title: 'Упали! Лежите красиво!',
      body: 'Свои уже бегут с носилками. Вопрос, куда нести.',
      className: 'twn',
      escape: 'nothing',
      actions: [
        { label: 'К своим!', act: wake },
        ...(bookmark.isThere ? [{ label: 'Загрузить последнее', act: () => bookmark.goOn() }] : []),
        { label: 'Главное меню', act: () => this.ui.title() },
      ],
    });
  }

  /** After the last words the crier reckons up what the valley has seen. */
  sumUp(game: Game, last: string): void {
    const { stats, player, time } = game;
    // A deed that never happened has no entry in `stats` and is read out as 0.
    const count = (name: string) => stats[name] ?? 0;
    const lines = [
      `Дней прошло: ${Math.floor(time / 1440) + 1}! Все рабочие!`,
      `Побеждено: ${count('kills')}! Вежливо: ноль!`,
      `Трандлвейнов облегчено: ${count('robbed')}! Волы довольны!`,
      `Домов согрето: ${count('houses')}! Согрето сильно!`,
      `Жалоб на вас: ${count('crimes')}! Писарь просит чернил!`,
      `В кошельке: ${player.gold} зол.! Подходите, обсудим!`,
    ];
    this.ui.audio.play('victory');
    const next = 'Долина остаётся! Приказов нет! Другие две стороны ещё не слышали вашего голоса!';
    this.ui.S.note('КОНЕЦ! УРА!', `${player.name}! ${last}\n\n${lines.join('\n\n')}\n\n${next}`);
  }
}
