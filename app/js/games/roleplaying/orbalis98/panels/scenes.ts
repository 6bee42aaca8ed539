/*
 * Plays the story before and after the game as a painted sky with subtitles. One clock per screen
 * drives both: the sky is worked out from the seconds passed, and the words come from a timetable
 * that inTurn makes beforehand and showLine consults in each frame. Skipping therefore means
 * finishing early or moving the clock forward. The ending is chosen by what the game has stored,
 * and once its timetable has run out the page is replaced by credits gathered from the same game.
 */
import { cond } from '../rules/conditions.ts';
import { timeToRead } from '../rules/remarks.ts';
import { epilogue } from '../story/epilogue.ts';
import type { UI } from '../ui.ts';
import { drawShip, drawVista, type Sky } from '../view/vista.ts';
import { button, make } from './parts.ts';

/**
 * A text and the second at which it appears; it stays until the next one's time has come.
 */
interface Line {
  at: number;
  text: string;
}
/** One after the other, each for as long as it takes to read it. */
function inTurn(texts: readonly string[], begins: number): { lines: readonly Line[]; end: number } {
  let at = begins;
  const lines = texts.map((text) => {
    const line = { at, text };
    // Short texts still get 5 seconds. A reading time of 3 gives 5, one of 6 gives 7.2, so a line
    // begun at 0.6 would hand over at 7.8. After the last text this sum is the end of the whole.
    at += Math.max(5, timeToRead(text) + 1.2);
    return line;
  });
  return { lines, end: at };
}

/**
 * Worked out once on loading and shared by later showings, which just read it.
 */
const prologue = inTurn(
  [
    'Калвейн продал своё море. Никто не думал, что за ним и правда приедут.',
    'Трое суток труба пила его с неба, а весь город стоял на набережной и держал шляпы.',
    'На эти деньги город достроили вверх, до двадцатого яруса. Люди там живут высоко и по привычке занавешивают окна от солёного ветра.',
    'Прошло восемь лет. Вы, никогда здесь не бывавшие, получили письмо. В нём было три слова: «Приезжайте за литром».',
  ],
  0.6,
);

/** One word or key, and the quay is there. */
export class PrologueScreen {
  private t = 0;
  private readonly ui: UI;
  private readonly end: () => void;
  private readonly text = make('p', 'orb-subtitle');
  /**
   * Keeps the callback from being called twice, and from being called at all after destroy.
   */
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
    // The sea is gone after 4 seconds, the ring complete after 5 and the lamps after 9. At 2
    // seconds that makes 0.5, 0.4 and about 0.22; the limits hold the values there afterwards.
    drawVista(ovx, W, H, {
      t: this.t,
      sea: Math.max(0, 1 - this.t / 4),
      ring: Math.min(1, this.t / 5),
      lamps: Math.min(1, this.t / 9),
    });
    showLine(this.text, prologue.lines, this.t);
    if (this.t > prologue.end) this.finish();
  }
  key(event: KeyboardEvent, down: boolean): boolean {
    // Repeats are ignored, so a key still held down from the screen before does not skip the
    // story. The pattern is not anchored and takes the Enter of the number pad too.
    if (down && !event.repeat && /Enter|Escape|Space/.test(event.code)) this.finish();
    return true;
  }
  private finish(): void {
    // Key, button and the clock running out can each arrive here.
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
  // Needs the lines in order of time, as inTurn delivers them. Before the first one there is no
  // match, and the element is empty and fully transparent.
  const line = lines.findLast(({ at }) => at <= t);
  const text = line?.text ?? '';
  // Called in every frame, but the page is touched just when the words change.
  if (element.textContent !== text) element.textContent = text;
  // Fades in over 0.625 seconds; there is no fading out, the next line simply takes over at zero.
  element.style.opacity = String(line ? Math.min(1, (t - line.at) * 1.6) : 0);
}

/**
 * The sky leaves out t because frame adds it, and ship is either true or absent.
 */
interface Ending {
  n: string;
  lines: readonly string[];
  sky(t: number): Omit<Sky, 't'>;
  ship?: true;
}
/**
 * The keys are what the game stores as its ending. The rain entry must stay, for the screen falls
 * back on it.
 */
export const ENDINGS: Readonly<Record<string, Ending>> = {
  rain: {
    n: 'Дождь',
    lines: [
      'Капля упала на договор, и чернила поплыли. А над Калвейном потемнело, и люди вышли на улицу и не могли вспомнить, как это называется.',
      'Первой промокла Агна Морс. Она забыла раскрыть зонт и стояла, держа его закрытым, как держат за руку.',
      'Прилив-3 сказал: «Осторожно, пол мокрый». И весь причал посмотрел под ноги, и там было небо.',
      'А на рассвете заскрипели мачты. «КТО ИДЁ-О-ОТ?!» — закричал Гурт, и ему ответили сорок глоток. Тим держал удочку обеими руками: «Папа, не подходи, спугнёшь!»',
    ],
    sky: (t) => ({ sea: Math.min(1, t / 22), rain: Math.min(1, t / 5), ring: Math.max(0, 1 - t / 16) }),
  },
  sale: {
    n: 'Сделка',
    lines: [
      'Вам заплатили сразу. Человек у окна пересчитал море, кивнул и сказал: «Теперь сходится». Он не повернул головы.',
      'Ночью кольцо снялось и ушло к другой планете. На причале проснулись все разом, как просыпаются, когда в доме останавливаются часы.',
      'Лотто вынес свои банки, вылил их под чей-то куст и больше не торговал.',
      'Прилив-3 по-прежнему моет причал. Когда вы проходите мимо, он говорит: «Осторожно». И переступает сам, чтобы вам было где пройти.',
    ],
    sky: (t) => ({ sea: 0, ring: Math.max(0, 1 - t / 14) }),
    ship: true,
  },
  chair: {
    n: 'Кресло',
    lines: [
      'Кресло было ещё тёплое. Вы повернули его к окну и поняли, что всё это теперь ваше и что делать с этим совершенно нечего.',
      'Вам стали приносить письма из синего ящика. «Здравствуй, море! У нас всё хорошо. Приезжай, когда сможешь». Вы не знали, что на это отвечают.',
      'Как-то ночью вы нашли рычаг и приоткрыли клапан, на палец. Внизу пошёл снег. Бабушка Ильма вышла на крыльцо без платка и сказала: «А я что говорила!»',
      'Утром загудел лифт. Кто-то ехал к вам наверх, со шваброй, чтобы спросить одно слово.',
    ],
    // Stops early on purpose of the limits: the sea halts at 0.25 after 17.5 seconds, the rain at
    // 0.3 after 9.
    sky: (t) => ({ sea: Math.min(0.25, t / 70), ring: 1, rain: Math.min(0.3, t / 30) }),
  },
  tea: {
    n: 'Хлеб',
    lines: [
      'Брунн месил, Оття кричала, чтобы он не давил, и оба были в муке по самые брови. Литр ушёл в тесто весь, и солить не понадобилось.',
      'Резали тонко, на просвет. Пришёл весь ряд, и весь причал, а с верхних ярусов спускались люди и говорили, что просто вышли погулять.',
      'Ели молча. Потом капитан Ворр поднял палец и сказал: «Норд-вест, за маяком». И все закивали: да, да, это оттуда, оттуда зачерпнули.',
      'Говорят, по договору этот литр обязаны вернуть. Пусть приходят. Он теперь в каждом, кто сидел за тем столом, и в чужом мальчике с четвёртого яруса тоже: ему отрезали горбушку.',
    ],
    // Nothing moves with time here, so the function takes no argument; the lamps stand above the 1
    // that the prologue ends with.
    sky: () => ({ sea: 0, ring: 1, lamps: 1.6 }),
  },
  puddle: {
    n: 'Лужа',
    lines: [
      'Прилив-3 вымыл причал. Весь, от маяка до нижней ступеньки, слева направо. Потом выпрямился и сказал то, что говорил каждый день.',
      'И впервые за восемь лет кто-то поскользнулся. Это был Гурт. Он сидел на мокром, громадный, в мундире, и хохотал так, что сбежался весь город.',
      'За час пол должен был высохнуть. Он не высох. К вечеру у лужи был край, а утром на краю стояли дети и спорили, где будет глубоко.',
      'Вода тянется к воде. Кольцо в небе просело, и с него капает. Слышите свист? Это Десса. Кто-то зашёл по щиколотку за буйки.',
    ],
    sky: (t) => ({ sea: Math.min(0.4, t / 50), ring: 1, rain: 0.2 }),
  },
  tram: {
    n: 'Конечная',
    lines: [
      'Пять раз вы решали, что делать с морем. На шестой вы спросили того, кто тридцать лет возил к нему людей.',
      '«Я знаю дорогу», — сказал шестой номер, и голос у него был молодой. Ада достала из-под сиденья белую шляпу.',
      'Рельсы кончились на двадцатом ярусе. Он не затормозил. «Держитесь за поручни, дамы и господа, и друг за друга!»',
      'ДЗЫ-Ы-ЫНЬ! «Купальни! Конечная! Вход в мокрых костюмах разрешается!»',
    ],
    sky: (t) => ({ sea: Math.min(1, t / 20), ring: 1, rain: 0, tram: 1 }),
    ship: true,
  },
};
/** Seconds: a key leads at least here, before the last line ends. */
const skipsTo = 27;
/**
 * Tells the ending line by line, then shows the credits until a key or the button leads to the
 * title.
 */
export class EndingScreen {
  /**
   * Seconds since the beginning; a key can throw it forward, not back.
   */
  t = 0;
  private readonly ui: UI;
  private readonly ending: Ending;
  /** At its end the credits come, and stay. */
  private readonly told: ReturnType<typeof inTurn>;
  private readonly text = make('p', 'orb-subtitle');
  private hasCredits = false;

  constructor(ui: UI) {
    this.ui = ui;
    // A missing game, a missing ending and an unknown name all come out as rain.
    this.ending = ENDINGS[ui.game?.ending ?? ''] ?? ENDINGS.rain!;
    this.told = inTurn(this.ending.lines, 1);
    ui.layer.replaceChildren(this.text);
  }
  frame(dt: number): void {
    this.t += dt;
    const { ovx, W, H } = this.ui;
    const { ending, t } = this;
    drawVista(ovx, W, H, { t, ...ending.sky(t) });
    // The ship enters from beyond the left edge and reaches the right one after some 24 seconds,
    // rising and growing on its way.
    if (ending.ship) drawShip(ovx, W * (-0.1 + t * 0.045), H * (0.5 - t * 0.012), 1.1 + t * 0.02);
    showLine(this.text, this.told.lines, t);
    if (t >= this.told.end && !this.hasCredits) this.showCredits();
  }
  /** One line for everybody whom the party has met. */
  private later(): string[] {
    const game = this.ui.game!;
    // A row holds pairs of conditions and text, and the first pair whose comma-separated
    // conditions are all met speaks for the row. Order within a row thus matters: a looser pair
    // placed first would hide a stricter one. A row without a match adds nothing.
    return epilogue.flatMap(
      (row) => row.find(([conds]) => conds.split(',').every((each) => cond(game, each)))?.[1] ?? [],
    );
  }

  private showCredits(): void {
    // Set at once, as frame asks in every later round whether the credits are still to come.
    this.hasCredits = true;
    const { ui } = this;
    const { stats, time, credits } = ui.game!;
    const seen = ui.seenEndings().length;
    // The sixth ending is kept quiet until five have been seen: 3 reads as 3 of 5, 5 adds the hint
    // that there are six now, and 6 reads as 6 of 6.
    const facts = [
      `Концовка «${this.ending.n}». Видели: ${seen} из ${seen > 5 ? 6 : 5}${seen === 5 ? '. Теперь их шесть' : ''}.`,
      `Время: ${Math.floor(time / 60)} мин. Кредитов: ${credits}. Побеждено: ${stats.kills}. Критических ударов: ${stats.crits}. Падали сами: ${stats.deaths}.`,
    ];
    const roles = [
      'Сценарий: Агата Шип',
      'Правила: Прохор Кубов',
      'Город и лифт: Клим Шестерня',
      'Карты: Лена',
      'Двери: Тихон из бухгалтерии',
      'Собака: Сумка',
      'Издательство: Pointhaven',
    ];
    // This also takes the subtitle off the page; showLine keeps writing to it without anyone
    // seeing it.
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
    // The first 3 seconds ignore keys, so a press left over from the game does not cut the ending
    // short.
    if (down && /Enter|Escape|Space/.test(event.code) && this.t >= 3) {
      // Leaving needs a fresh press, since a key held to skip would otherwise run straight through
      // the credits. Before them a press at 5 seconds jumps to 27, while one at 30 changes
      // nothing.
      if (this.hasCredits && !event.repeat) this.ui.showTitle();
      else this.t = Math.max(this.t, skipsTo);
    }
    return true;
  }
  destroy(): void {
    this.ui.layer.replaceChildren();
    this.ui.clearOverlay();
  }
}
