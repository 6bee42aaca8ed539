import { epilogue } from '../story/epilogue.ts';
import type { UI } from '../ui.ts';
import { drawShip, drawVista, type Sky } from '../view/vista.ts';
import { button, make } from './parts.ts';

interface Line {
  at: number;
  text: string;
}
const prologue: readonly Line[] = [
  { at: 0.6, text: 'Калвейн продал океан. Покупатель прислал трубу.' },
  { at: 5, text: 'На вырученное купили город. Город закручен вверх на двадцать ярусов и иногда поскрипывает.' },
  { at: 10.5, text: 'Лифт в городе один. Он считает себя трамваем.' },
  { at: 15, text: 'Восемь лет спустя вы получили письмо. В письме три слова: «Приезжайте за литром».' },
];
const prologueEnds = 21;

/** One word or key, and the quay is there. */
export class PrologueScreen {
  private t = 0;
  private readonly ui: UI;
  private readonly end: () => void;
  private readonly text = make('p', 'orb-subtitle');
  private isOver = false;

  constructor(ui: UI, end: () => void) {
    this.ui = ui;
    this.end = end;
    ui.layer.replaceChildren(
      this.text,
      button('Дальше', () => this.finish(), 'orb-skip'),
    );
  }
  frame(dt: number): void {
    this.t += dt;
    const { ovx, W, H } = this.ui;
    drawVista(ovx, W, H, {
      t: this.t,
      sea: Math.max(0, 1 - this.t / 4),
      ring: Math.min(1, this.t / 5),
      lamps: Math.min(1, this.t / 9),
    });
    showLine(this.text, prologue, this.t);
    if (this.t > prologueEnds) this.finish();
  }
  key(event: KeyboardEvent, down: boolean): boolean {
    if (down && !event.repeat && /Enter|Escape|Space/.test(event.code)) this.finish();
    return true;
  }
  private finish(): void {
    if (this.isOver) return;
    this.isOver = true;
    this.end();
  }
  destroy(): void {
    this.isOver = true;
    this.ui.clearOverlay();
  }
}

function showLine(element: HTMLElement, lines: readonly Line[], t: number): void {
  const line = lines.findLast(({ at }) => at <= t);
  const text = line?.text ?? '';
  if (element.textContent !== text) element.textContent = text;
  element.style.opacity = String(line ? Math.min(1, (t - line.at) * 1.6) : 0);
}

interface Ending {
  n: string;
  lines: readonly string[];
  sky(t: number): Omit<Sky, 't'>;
  ship?: true;
}
export const ENDINGS: Readonly<Record<string, Ending>> = {
  rain: {
    n: 'Дождь',
    lines: [
      'Недостача: один литр. Сделка отменена, товар возвращается продавцу.',
      'Первая капля упала на Прилива-3. Он сказал: «Осторожно, пол мокрый». И впервые за восемь лет не соврал.',
      'Лотто снизил цену на море. Потом раздал даром. Потом его смыло, но недалеко.',
      'Тим поймал рыбу. Отпустил. Поймал отца.',
    ],
    sky: (t) => ({ sea: Math.min(1, t / 22), rain: Math.min(1, t / 5), ring: Math.max(0, 1 - t / 16) }),
  },
  sale: {
    n: 'Сдача',
    lines: [
      'Литр принят. Вес сошёлся до капли.',
      'Кольцо снялось с орбиты и ушло к планете, где тоже хотят на пляж.',
      'Вам заплатили столько, что пришлось купить ярус, чтобы это положить.',
      'По утрам вы приходите на причал. Там чисто. Очень чисто.',
    ],
    sky: (t) => ({ sea: 0, ring: Math.max(0, 1 - t / 14) }),
    ship: true,
  },
  chair: {
    n: 'Кресло',
    lines: [
      'Кресло покупателя оказалось мокрым. Так всегда с чужими креслами.',
      'Теперь море ваше: и лёд, и счета, и письма от детей с вопросом «когда».',
      'Вы открыли форточку на один оборот. Внизу пошёл снег. Калвейн считает это началом разговора.',
      'На двери сменили табличку. Кто-то снизу уже едет спросить: «Зачем?»',
    ],
    sky: (t) => ({ sea: Math.min(0.25, t / 70), ring: 1, rain: Math.min(0.3, t / 30) }),
  },
  tea: {
    n: 'Чай',
    lines: [
      'Литр вскипел за четыре минуты. Чашек вышло пять, гостей пришёл весь Хлебный ряд.',
      'Вещественного доказательства больше нет. Нет и недостачи, нет и сдачи: спор отложен до следующего чаепития.',
      'Юристы Вельта спустились разбираться. Их усадили. Брунн с Оттей подали пирог.',
      'Говорят, вкус был солоноват. Все попросили ещё.',
    ],
    sky: () => ({ sea: 0, ring: 1, lamps: 1.6 }),
  },
  puddle: {
    n: 'Лужа',
    lines: [
      'Прилив-3 отжал швабру. Пол причала стал мокрым на самом деле.',
      'Лужу обнесли верёвочкой. На второй день в ней отразилось небо. На третий небо наклонилось посмотреть.',
      'По договору вода тянется к воде. Кольцо просело на градус. Капает.',
      'Десса свистнула. На берегу нарушение: ребёнок в сапогах.',
    ],
    sky: (t) => ({ sea: Math.min(0.4, t / 50), ring: 1, rain: 0.2 }),
  },
  tram: {
    n: 'Конечная',
    lines: [
      'Пять раз вы решали, что делать с морем. На шестой лифт решил сам.',
      'ДЗЫНЬ. «Уважаемые пассажиры, трамвай следует к морю. Море следует к трамваю».',
      'Рельсы кончились на двадцатом ярусе. Трамвай поехал дальше: он всегда верил, что едет вверх.',
      'Где-то между кольцом и планетой он объявил: «Конечная». И все вышли купаться.',
    ],
    sky: (t) => ({ sea: Math.min(1, t / 20), ring: 1, rain: 0, tram: 1 }),
    ship: true,
  },
};
const lineEvery = 6.2;
/** From here on the credits stand still. */
const creditsAt = 27;

export class EndingScreen {
  t = 0;
  private readonly ui: UI;
  private readonly ending: Ending;
  private readonly text = make('p', 'orb-subtitle');
  private hasCredits = false;

  constructor(ui: UI) {
    this.ui = ui;
    this.ending = ENDINGS[ui.game?.ending ?? ''] ?? ENDINGS.rain!;
    ui.layer.replaceChildren(this.text);
  }
  frame(dt: number): void {
    this.t += dt;
    const { ovx, W, H } = this.ui;
    const { ending, t } = this;
    drawVista(ovx, W, H, { t, ...ending.sky(t) });
    if (ending.ship) drawShip(ovx, W * (-0.1 + t * 0.045), H * (0.5 - t * 0.012), 1.1 + t * 0.02);
    showLine(
      this.text,
      ending.lines.map((text, at) => ({ text, at: 1 + at * lineEvery })),
      t,
    );
    if (t >= creditsAt && !this.hasCredits) this.showCredits();
  }
  /** One line for everybody whom the party has met. */
  private later(): string[] {
    const game = this.ui.game!;
    return epilogue.flatMap(
      (row) => row.find(([conds]) => conds.split(',').every((each) => game.cond(each)))?.[1] ?? [],
    );
  }

  private showCredits(): void {
    this.hasCredits = true;
    const { ui } = this;
    const { stats, time, credits } = ui.game!;
    const seen = ui.seenEndings().length;
    const facts = [
      `Концовка «${this.ending.n}». Видели: ${seen} из ${seen > 5 ? 6 : 5}${seen === 5 ? '. Теперь их шесть' : ''}.`,
      `Время: ${Math.floor(time / 60)} мин. Кредитов: ${credits}. Побеждено: ${stats.kills}. Критических ударов: ${stats.crits}.`,
    ];
    const roles = [
      'Сценарий: Агата Шип',
      'Правила: Прохор Кубов',
      'Город и лифт: Клим Шестерня',
      'Карты: Лена',
      'Двери: Борис из бухгалтерии',
      'Собака: Сумка',
      'Издательство: Pointhaven',
    ];
    ui.layer.replaceChildren(
      make(
        'section',
        'orb-panel orb-credits',
        make('h2', '', 'Farstrand: Orbalis 98'),
        ...facts.map((fact) => make('p', '', fact)),
        make('h3', '', 'Что было потом'),
        make('div', 'orb-list', ...this.later().map((text) => make('p', '', text))),
        make('p', 'orb-roles', roles.join(' · ')),
        make(
          'nav',
          '',
          button('Главное меню', () => ui.showTitle(), 'is-main'),
        ),
      ),
    );
    ui.layer.querySelector<HTMLElement>('.is-main')?.focus({ preventScroll: true });
  }
  key(event: KeyboardEvent, down: boolean): boolean {
    if (down && /Enter|Escape|Space/.test(event.code) && this.t >= 3) {
      if (this.hasCredits && !event.repeat) this.ui.showTitle();
      else this.t = Math.max(this.t, creditsAt);
    }
    return true;
  }
  destroy(): void {
    this.ui.layer.replaceChildren();
    this.ui.clearOverlay();
  }
}
