/*
 * The menus outside of play are assembled here as lists of buttons and handed to one shared
 * `Panels` object. Each panel is built when it is opened, so its saves and its optional buttons
 * match the state of that moment. The buttons hold little logic of their own: they open a further
 * panel, or pass the wish on to the `UI`, its records or the lesson. Settings rows work
 * differently, since each kind of row brings a callback that applies its value.
 */
import type { Input } from '#kits/games/input.ts';
import { type Panel, type PanelAction, Panels } from '#kits/games/panels.ts';
import type { Save, Settings, Slot } from '#kits/games/saves.ts';
import { settingRows } from '#kits/games/setting-rows.ts';
import { isSpared } from '#kits/games/spared.ts';
import { STARTS } from '../rules/game.ts';
import type { UI } from '../ui.ts';
import type { Quality } from '../view/sprites.ts';
import { isAuto } from './records.ts';

/**
 * Has neither work of its own nor the `stays` flag, unlike the buttons that lead to a further
 * panel.
 */
const back = { label: 'Назад', act: () => {} };
/**
 * The starting values, and also the type of the settings throughout this class. Volumes are kept
 * in tenths: `options` turns 7 into 0.7 and 4 into 0.4.
 */
export const first = { sound: 7, music: 4, quality: 'medium', tips: true };
const look = {
  back: '#16264aee',
  light: '#6d90d0',
  dark: '#060d20',
  text: '#e8f0ff',
  title: '#ffd84a',
  chosen: '#3a62ae',
  shade: 'rgb(6 12 30 / 35%)',
};
/**
 * Joined with blank lines in `helpPanel`, so each entry is a paragraph of its own.
 */
const helpText = [
  'Щелчок по вещи, человеку, дому или воде показывает, что можно сделать. Shift ставит дело первым в очередь.',
  'Лица слева: щелчок выбирает, за кого вы играете. Слева вверху очередь его дел: серые он придумал сам, щелчок отменяет.',
  'Пузыри над панелью: желания. Щелчок обещает их исполнить, и тогда дают счастье. За счастье дают награды.',
  'Мышь с нажатой кнопкой, WASD или стрелки двигают город, колесо приближает, Q и E поворачивают.',
  'Пробел: пауза. 1, 2, 3: скорость. N: газета, M: карта, J: журнал, F: к своему, Tab: следующий.',
  'Деньги приносят работа, рыба, грядки, картины и то, что потеряли другие. Уносят: счета и красные счета.',
];

/** Everything with a title and a list of buttons. */
export class Menus {
  readonly panels: Panels;
  private readonly ui: UI;
  private readonly settings: Settings<typeof first>;

  constructor(ui: UI, input: Input<string>, settings: Settings<typeof first>) {
    this.ui = ui;
    this.settings = settings;
    this.panels = new Panels(ui.stage, {
      input,
      look,
      // Only 'move' has its own sound; every other name gets the tick.
      sound: (name) => ui.sound.play(name === 'move' ? 'hover' : 'tick'),
      help: () => this.helpPanel(),
    });
  }
  get isOpen(): boolean {
    return this.panels.isOpen;
  }

  showTitle(): void {
    const { ui } = this;
    const { records } = ui;
    ui.sound.stopLoops();
    ui.sound.music('title');
    const open = () => {
      // The records may become ready long after the title was asked for. By then the UI may be
      // dead or out of the menu, and a panel opening would get in the way.
      if (ui.dead || ui.mode !== 'menu') return;
      const { bookmark, newest } = records;
      // False without a bookmark, and the button is then left out below. The name is added only if
      // the newest save has one.
      const resume = bookmark.isThere && {
        label: `Продолжить${newest?.name ? `: ${newest.name}` : ''}`,
        stays: true,
        act: () => void records.goOn(),
      };
      const { onExit } = ui.stage.host;
      // Buttons that depend on something are spread in from an array of one or none, which keeps
      // the order fixed and leaves no gaps. Loading needs at least one record, leaving needs a
      // host that supplies `onExit`.
      const actions: PanelAction[] = [
        ...(resume ? [resume] : []),
        { label: 'Новая жизнь', stays: true, act: () => bookmark.begin(() => ui.start(0)) },
        { label: 'Выбрать семью', stays: true, act: () => this.chooseFamily() },
        ...(records.list.length > 0 ? [{ label: 'Загрузить', stays: true, act: () => this.loadPanel() }] : []),
        { label: 'Настройки', stays: true, act: () => this.options() },
        { label: 'Клавиши', stays: true, act: () => this.panels.keys() },
        { label: 'О газете и людях', stays: true, act: () => this.credits() },
        ...(onExit ? [{ label: 'Выход', stays: true, act: () => onExit() }] : []),
      ];
      this.panels.open({ title: 'Доброе утро, Затон', escape: 'nothing', actions, className: 'dollhome98-menu' });
    };
    // `open` serves for failure as well, so that trouble with the records does not keep the title
    // away.
    void records.ready.then(open, open);
  }

  private chooseFamily(): void {
    // The row's index goes to `ui.start`, so the rows must keep the order of `STARTS`. The
    // family's name is put in the plural by the added ending.
    const rows = STARTS.map(({ family, funds, hint }, at) => ({
      label: `${family}ы · §${funds} · ${hint}`,
      stays: true,
      // The start is handed to `bookmark.begin` as a callback instead of being called directly,
      // here as for the new life on the title.
      act: () => this.ui.records.bookmark.begin(() => this.ui.start(at)),
    }));
    this.panels.open({ title: 'Кто проснётся?', actions: [...rows, back] });
  }

  pause(): void {
    this.panels.open({
      title: 'Пауза',
      actions: [
        { label: 'Продолжить', act: () => {} },
        { label: 'Сохранить', stays: true, act: () => this.savePanel() },
        { label: 'Загрузить', stays: true, act: () => this.loadPanel() },
        { label: 'Настройки', stays: true, act: () => this.options() },
        { label: 'Клавиши', stays: true, act: () => this.panels.keys() },
        { label: 'В меню', act: () => this.ui.leave() },
      ],
    });
  }

  /**
   * Only describes the panel; `Panels` asks for it through the `help` function given in the
   * constructor.
   */
  private helpPanel(): Panel {
    return {
      title: 'Как здесь живут',
      body: helpText.join('\n\n'),
      actions: [
        { label: 'Понятно', act: () => {} },
        { label: 'Клавиши', stays: true, act: () => this.panels.keys() },
      ],
      isRow: true,
    };
  }

  private credits(): void {
    void this.panels.message(
      'Город вырастили, вымели и заселили в студии Harthwell. Газету писали всем подъездом. Ни один Сомов не утонул. Поправка: в долгах.',
      'О газете и людях',
    );
  }

  options(): void {
    const { settings, ui } = this;
    // `settingRows` is called three times so that each kind of row gets its own callback. The
    // sound rows thus set the volumes without touching the picture quality or the lesson.
    const { level } = settingRows(settings, () =>
      ui.sound.setVolumes({ effects: settings.values.sound / 10, music: settings.values.music / 10 }),
    );
    // In `first` the quality is a plain string to the compiler, hence the cast. It holds as long
    // as the keys offered below are valid `Quality` names.
    const { choice } = settingRows(settings, () => ui.setQuality(settings.values.quality as Quality));
    const { flag } = settingRows(settings, () => {
      // Turning the tips off ends a running lesson; turning them on does not start one here.
      if (!settings.values.tips) ui.lesson.stop();
    });
    this.panels.options('Настройки', [
      level('sound', 'Звук'),
      level('music', 'Музыка'),
      choice('quality', 'Картинки вещей', { low: 'Грубые', medium: 'Обычные', high: 'Тонкие' }),
      flag('tips', 'Советы новосёлам'),
    ]);
  }

  savePanel(): void {
    this.ui.records.choosePlace();
  }

  loadPanel(): void {
    const { records } = this.ui;
    // The named slots must be sorted out first, because the last branch takes the slot for a
    // number: '0' is shown as 1, while a word would give NaN.
    const by = (slot: Slot) =>
      isAuto(slot) ? 'Сама' : isSpared(slot) ? 'Отложена' : slot === 'quick' ? 'F5' : Number(slot) + 1;
    const when = { day: 'numeric', month: 'numeric', hour: '2-digit', minute: '2-digit' } as const;
    // Parts are joined by dots, and missing ones leave no empty place. A nameless save is called
    // an autosave, one without a time shows no date, and a damaged one stays in the list with a
    // mark.
    const label = ({ slot, name, time, isDamaged }: Save) =>
      [
        `${by(slot)}. ${name || 'Автосохранение'}`,
        ...(time ? [new Date(time).toLocaleString('ru', when)] : []),
        ...(isDamaged ? ['повреждено'] : []),
      ].join(' · ');
    const rows = records.list.map((save) => ({
      label: label(save),
      stays: true,
      // Names the slot, whereas the title's resume button calls `goOn` without one.
      act: () => void records.goOn(save.slot),
    }));
    this.panels.open({
      title: 'Загрузить',
      ...(rows.length === 0 && { body: 'Записей нет.' }),
      actions: [...rows, back],
    });
  }
}
