import type { Panel, PanelAction } from '#kits/games/panels.ts';
import type { Save, Slot } from '#kits/games/saves.ts';
import { isSpared, namedSlots } from '#kits/games/spared.ts';
import { escape } from '#lib/escape.ts';
import { make } from '#lib/make.ts';
import { formatDate, formatMoney } from '../../rules/clock.ts';
import { DIFFICULTIES } from '../../rules/kinds.ts';
import { sleep as lieDown } from '../../rules/story.ts';
import { intro } from '../../story/pages.ts';
import type { UI } from '../../ui.ts';
import { optionRows } from './options.ts';

const LOGO =
  '<div class="logo"><small>Blightrun</small><strong>FENMARK</strong><span>Mudhaven · издание 1999 года</span></div>';
const HELP: readonly (readonly [string, string])[] = [
  ['Болт летит первым', 'Трава слишком ровная, воздух дрожит: стойте и бросьте болт. Треснуло, загудело, обойдите.'],
  ['Детектор', 'Пищит чаще, значит, артефакт ближе. Низкий гудок значит аномалию. Ружьё на это время придётся убрать.'],
  [
    'Выброс',
    'Полторы минуты воет сирена, потом две минуты под открытым небом не выживают. Бегите под любую крышу, впустят везде.',
  ],
  [
    'Слушайте лягушек',
    'Смолкли, а вы не бежали? Рядом дышун, его не видно. Включите фонарь и держите его лицом к дыханию. Или идите к огню.',
  ],
  ['Торговля', 'Двойной щелчок кладёт вещь на прилавок. Отдать и взять можно разом, доплатите разницу.'],
  ['Раны', 'Кровь сама не остановится, нужен бинт. Держите два.'],
  ['Сон', 'Лечь можно под любой крышей, если рядом нет врага. Голодным не уснуть.'],
];
const SLOTS = [1, 2, 3, 4, 5];
/** What others than these rows write: the game itself, one key, and whoever begins anew. */
const OTHERS: Readonly<Record<Slot, string>> = { auto: 'Автосохранение', quick: 'Быстрая запись', 0: 'Прежняя игра' };
const nameOf = (slot: Slot): string => (isSpared(slot) ? 'Отложенная игра' : (OTHERS[slot] ?? `Слот ${slot}`));

/** Everything before, between and after the game. */
export class Menus {
  private readonly ui: UI;
  /** The first page is shown, and nothing else. */
  isAtStart = false;

  constructor(ui: UI) {
    this.ui = ui;
  }

  private open(
    mode: string,
    {
      html = '',
      title,
      actions,
      escape: leave,
      className = '',
    }: { html?: string; title?: string; actions: PanelAction[]; escape?: 'nothing' | (() => void); className?: string },
  ): void {
    const { ui } = this;
    ui.panels.close();
    ui.turnTo(mode);
    this.isAtStart = className === 'main';
    const body = make('div', 'fen-text');
    body.innerHTML = html;
    ui.panels.open({
      actions,
      className: `fen-menu ${className}`,
      escape: leave ?? 'nothing',
      body: () => body,
      ...(title && { title }),
    });
  }

  // ── Before ──

  showMainMenu(): void {
    const { ui } = this;
    const { newest } = ui.saves;
    const actions: PanelAction[] = [
      ...(ui.bookmark.isThere ? [{ label: 'Продолжить', stays: true, act: () => ui.bookmark.goOn() }] : []),
      { label: 'Новая игра', act: () => this.showDifficulty() },
      { label: 'Загрузить', act: () => this.showLoadMenu(() => this.showMainMenu()), isDisabled: !newest },
      { label: 'Настройки', stays: true, act: () => this.showOptions() },
      { label: 'Как здесь живут', stays: true, act: () => this.ui.panels.help() },
      ...(ui.stage.host.onExit ? [{ label: 'Выход', act: () => ui.stage.host.onExit?.() }] : []),
    ];
    this.open('menu', { html: LOGO, actions, className: 'main' });
  }

  showOptions(): void {
    const { ui } = this;
    ui.panels.options(
      'Настройки',
      optionRows(
        ui.options,
        () => ui.setQuality(),
        () => ui.setVolumes(),
      ),
    );
  }

  help(): Panel {
    const html = `<dl class="help">${HELP.map(([name, text]) => `<dt>${name}</dt><dd>${text}</dd>`).join('')}</dl>`;
    const actions = [
      { label: 'Клавиши', stays: true, act: () => this.ui.panels.keys() },
      { label: 'Назад', act: () => {} },
    ];
    const body = make('div', 'fen-text');
    body.innerHTML = html;
    return { title: 'Как здесь живут', body: () => body, actions, className: 'fen-menu wide' };
  }

  showDifficulty(): void {
    const back = () => this.showMainMenu();
    const actions = [
      ...DIFFICULTIES.map(({ name, about }, level) => ({
        label: `${name}. ${about}`,
        stays: true,
        act: () => this.ui.bookmark.begin(() => this.ui.newGame(level)),
      })),
      { label: 'Назад', act: back },
    ];
    const html = '<p class="note">«Новичок»: выброс не убивает, урон снижен. «Мастер»: одна ошибка — смерть.</p>';
    this.open('menu', { title: 'Сложность', html, actions, escape: back, className: 'levels' });
  }

  // ── Between ──

  pause(): void {
    const { ui } = this;
    const back = () => ui.closePanel();
    const actions = [
      { label: 'Вернуться', act: back },
      { label: 'Сохранить', act: () => this.showSaveMenu() },
      { label: 'Загрузить', act: () => this.showLoadMenu(() => this.pause()), isDisabled: !ui.saves.newest },
      { label: 'Настройки', stays: true, act: () => this.showOptions() },
      { label: 'Как здесь живут', stays: true, act: () => this.ui.panels.help() },
      { label: 'В главное меню', act: () => this.leave() },
    ];
    this.open('paused', { title: 'Пауза', actions, escape: back });
  }

  private leave(): void {
    this.ui.bookmark.keep();
    this.ui.toMenu();
  }

  /** Slots with their pictures; the game writes its own beside them. */
  private slotRows(choose: (slot: Slot, save: Save | undefined) => void, withOwn: boolean): HTMLElement {
    const { list } = this.ui.saves;
    const rows = make('div', 'fen-slots');
    for (const slot of withOwn ? [...namedSlots, 0, ...SLOTS] : SLOTS) {
      const save = list.find((one) => one.slot === slot);
      if (withOwn && !save) continue;
      const button = make('button');
      button.type = 'button';
      const text = !save
        ? '<i>пусто</i>'
        : save.isDamaged
          ? '<i>не читается</i>'
          : `${escape(save.name)} · ${formatDate(new Date(save.time))}`;
      button.innerHTML = `${save?.picture ? `<img src="${escape(save.picture)}" alt="">` : '<span class="no-picture"></span>'}<span><b>${nameOf(slot)}</b> ${text}</span>`;
      button.addEventListener('click', () => choose(slot, save));
      rows.append(button);
    }
    return rows;
  }

  showSaveMenu(): void {
    const { ui } = this;
    const back = () => this.pause();
    const isStorm = ui.game?.emission.phase !== 'none';
    const save = async (slot: Slot) => {
      await ui.saveTo(slot);
      if (ui.mode === 'paused') this.showSaveMenu();
    };
    ui.panels.close();
    ui.turnTo('paused');
    ui.panels.open({
      title: 'Сохранить игру',
      className: 'fen-menu wide',
      escape: back,
      actions: [{ label: 'Назад', act: back }],
      body: () =>
        isStorm
          ? make('p', 'over', 'Во время выброса сохраняться нельзя.')
          : this.slotRows((slot) => void save(slot), false),
    });
  }

  showLoadMenu(back: () => void): void {
    const { ui } = this;
    const { mode } = ui;
    ui.panels.close();
    ui.turnTo(mode);
    ui.panels.open({
      title: 'Загрузить игру',
      className: 'fen-menu wide',
      escape: back,
      actions: [{ label: 'Назад', act: back }],
      body: () => this.slotRows((slot) => void ui.bookmark.goOn(slot), true),
    });
  }

  /** The intro turns its pages; everything else stands on one sheet. */
  showStory(title: string, pages: readonly string[], done: () => void, isIntro = false): void {
    const { ui } = this;
    let at = 0;
    const finish = () => {
      ui.sound('click');
      done();
    };
    const next = () => {
      if (at === pages.length - 1) return finish();
      ui.sound('click');
      at++;
      show();
    };
    const show = () => {
      const html = isIntro
        ? `<p class="page">${pages[at]}</p><p class="count">${at + 1} / ${pages.length}</p>`
        : pages.map((page) => `<p>${page}</p>`).join('');
      const actions = isIntro
        ? [
            { label: at < pages.length - 1 ? 'Далее' : 'Начать', act: next },
            { label: 'Пропустить', act: finish },
          ]
        : [{ label: 'Закрыть', act: finish }];
      this.open('story', {
        title,
        html,
        actions,
        className: `story ${isIntro ? 'intro' : ''}`,
        escape: isIntro ? 'nothing' : finish,
      });
    };
    show();
  }

  showIntro(done: () => void): void {
    const pages = intro.map(({ title, text }) => `<b>${escape(title)}</b><br>${escape(text)}`);
    this.showStory('Операция «Стремнина»', pages, done, true);
  }

  openSleep(): void {
    const { ui } = this;
    const back = () => ui.closePanel();
    const sleep = (hours: number) => () => {
      const lies = lieDown(ui.game!, hours);
      if (lies) {
        ui.closePanel();
        ui.pushMsg(`Проснулись в ${ui.game!.clock()}.`, '#c8d8e8');
        ui.nod();
      }
      ui.hear();
    };
    const actions = [
      ...[1, 3, 6, 9].map((hours) => ({ label: `${hours} ч`, stays: true, act: sleep(hours) })),
      { label: 'Отмена', act: back },
    ];
    const html = `<p>Сейчас ${ui.game!.clock()}. Сколько спать?</p><p class="note"></p>`;
    this.open('sleep', { title: 'Отдых', html, actions, escape: back, className: 'sleep' });
  }

  // ── After ──

  showDeath(cause: string): void {
    const { ui } = this;
    const { newest } = ui.saves;
    const actions = [
      ...(ui.bookmark.isThere ? [{ label: 'Ещё раз', stays: true, act: () => ui.bookmark.goOn() }] : []),
      { label: 'Загрузить', act: () => this.showLoadMenu(() => this.showDeath(cause)), isDisabled: !newest },
      { label: 'В главное меню', act: () => ui.toMenu() },
    ];
    const html = `<p class="cause">${escape(cause)}</p><p>К утру поднялся туман. У моста бабушка загнула ещё один палец.</p>`;
    this.open('dead', { title: 'Вы не вернулись', html, actions, className: 'dead' });
  }

  showEnd(title: string, pages: readonly string[], isRead: () => void): void {
    const { ui } = this;
    const { stats, places } = ui.game!;
    const sums = `<p class="count">Дней ${ui.game!.day()} · мест ${places.size} · тайников ${stats.stashes} · артефактов ${stats.artifacts} · выручено ${formatMoney(stats.money)}</p>`;
    const actions = [
      { label: 'В главное меню', act: () => this.leave() },
      { label: 'Остаться на болоте', act: () => ui.closePanel() },
    ];
    const ask = () => {
      isRead();
      this.open('end', {
        title: 'Операция «Стремнина»',
        html: '<p>Река течёт, как текла. Огни на берегу горят. Можно остаться.</p>',
        actions,
      });
    };
    this.showStory(title, [...pages, sums], ask);
  }

  showError(heading: string, text: string, back?: () => void): void {
    const { ui } = this;
    ui.panels.close();
    ui.turnTo('menu');
    // What an error says is text, whatever it looks like.
    const body = make('pre', 'fen-error', text);
    const actions = back ? [{ label: 'В меню', act: back }] : [];
    ui.panels.open({
      title: heading,
      className: 'fen-menu wide',
      body: () => body,
      actions,
      escape: back ?? 'nothing',
    });
    if (back) body.addEventListener('click', back);
  }
}
