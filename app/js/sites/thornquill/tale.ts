/** A talk with a door, played on the page of the dice: some choices are thrown for, some are simply taken. */

interface Choice {
  label: string;
  /**
   * A key of scenes. It is followed at once when there is no against, otherwise only after a
   * successful throw.
   */
  to: string;
  /** What the throw must reach, and where a miss leads. */
  against?: number;
  /**
   * Matters only beside against; if it is left out, a miss leads back to the first scene.
   */
  missed?: string;
}
interface Scene {
  text: string;
  /** A scene without choices ends the tale. */
  choices: readonly Choice[];
}

export const firstScene = 'door';
/**
 * Added to each throw in the tale, so a choice against 15 needs a 12 or more: 12 + 3 reaches it,
 * 11 + 3 does not.
 */
const skill = 3;

/**
 * Every to and missed must name a key here, since an unknown one would render as an empty text
 * with only the way back. No choice leads to an earlier scene, so each walk from the door comes to
 * an end.
 */
export const scenes: Readonly<Record<string, Scene>> = {
  door: {
    text: 'Три часа ночи. Коридор, вы, воровка Сорока, собака и дверь. Дверь заперта изнутри и, судя по звуку, читает.',
    choices: [
      { label: 'Постучать', to: 'knock' },
      { label: 'Взять отмычку', against: 15, to: 'closet', missed: 'pick' },
      { label: 'Пустить вперёд собаку', to: 'dog' },
    ],
  },
  knock: {
    text: '«Занято», — говорят вам. Не из-за двери. Сама дверь.',
    choices: [
      { label: 'Извиниться и подождать', to: 'chapter' },
      { label: '«Откройте, комиссия!»', against: 10, to: 'closet', missed: 'inspection' },
    ],
  },
  pick: {
    text: 'Отмычка сломалась. Дверь вернула половину: «Вы её держите, как ложку. Вот так надо».',
    choices: [
      { label: 'Попробовать, как учили', against: 8, to: 'closet', missed: 'splinter' },
      { label: 'Постучать, как люди', to: 'knock' },
    ],
  },
  dog: {
    text: 'Собака понюхала порог, легла и вздохнула. Дверь вздохнула в ответ. Кажется, они всё решили без вас.',
    choices: [
      { label: 'Почесать собаку', to: 'closet' },
      { label: 'Почесать дверь', against: 12, to: 'friend', missed: 'splinter' },
    ],
  },
  chapter: {
    text: 'Проходит час. Дверь дочитывает главу вслух. Виноват садовник. Сорока плачет: она болела за садовника.',
    choices: [
      { label: '«А дальше?»', to: 'friend' },
      { label: '«А теперь можно войти?»', to: 'closet' },
    ],
  },
  inspection: {
    text: '«Комиссия приходила в четверг, — говорит дверь. — Её до сих пор ищут».',
    choices: [
      { label: 'Уйти с достоинством', against: 11, to: 'exit', missed: 'wall' },
      { label: 'Спросить, где ищут', to: 'found' },
    ],
  },
  splinter: {
    text: 'Заноза. Дверь ахнула и извинилась первой.',
    choices: [
      { label: 'Сказать, что не больно', against: 9, to: 'friend', missed: 'closet' },
      { label: 'Сказать, что больно', to: 'friend' },
    ],
  },
  closet: {
    text: 'Открыто! Внутри чулан: швабра, ведро и сундук с надписью «Не сокровище». Вы поверили и взяли ведро. В третьем акте выяснится, что сокровищем было оно.',
    choices: [],
  },
  friend: {
    text: 'Дверь открылась сама и просит заходить по средам. Сокровища нет: она давно раздала его тем, кто стучал. Вам досталась закладка.',
    choices: [],
  },
  exit: {
    text: 'Вы ушли так красиво, что дверь приоткрылась посмотреть вслед. Теперь вас ждут. Свет в коридоре не гасят.',
    choices: [],
  },
  wall: { text: 'Вы с достоинством ушли в стену. Стена тоже оказалась занята.', choices: [] },
  found: {
    text: 'Комиссия сидела за углом и боялась постучать. Вы вывели всех шестерых. Вам выдали справку, что вы герой. Печать неразборчива.',
    choices: [],
  },
};
/**
 * Worked out from the scenes, so adding one without choices raises the total shown to the visitor.
 * At present there are five.
 */
const endings = Object.keys(scenes).filter((id) => scenes[id]?.choices.length === 0);

/** The rule of both games: a twenty always succeeds, a one never does. */
export const succeeds = (thrown: number, own: number, against: number): boolean =>
  thrown === 20 || (thrown !== 1 && thrown + own >= against);

/**
 * Keeps one visitor's walk: the current scene, the report of the last throw and the endings seen.
 * choose moves it on and render only reads, so the page has to be rendered again after each
 * choice. The endings last as long as the instance does, through any number of restarts.
 */
export class Tale {
  private scene = firstScene;
  private told = '';
  private readonly found = new Set<string>();

  choose(index: number, thrown: number): void {
    // An index outside the list gives undefined, and that is how the return button works: its -1
    // finds no choice and leads to the first scene.
    const choice = scenes[this.scene]?.choices[index];
    // Cleared before anything else, so the report of an earlier throw does not linger over a scene
    // reached without one.
    this.told = '';
    if (!choice) this.scene = firstScene;
    else if (choice.against === undefined) this.scene = choice.to;
    else {
      const done = succeeds(thrown, skill, choice.against);
      this.told = `Выпало ${thrown}, с умением ${thrown + skill} против ${choice.against}: ${done ? 'получилось' : 'мимо'}.`;
      this.scene = done ? choice.to : (choice.missed ?? firstScene);
    }
    // A set, so reaching the same ending twice counts once.
    if (endings.includes(this.scene)) this.found.add(this.scene);
  }

  render(): string {
    const { text, choices } = scenes[this.scene] ?? { text: '', choices: [] };
    // The index written here is the one choose looks up, so the buttons must keep the order of
    // choices. The number in brackets is the bare target, before skill is added.
    const buttons = choices.map(
      ({ label, against }, index) =>
        `<button type="button" data-choice="${index}">${label}${against ? ` (${against})` : ''}</button>`,
    );
    const end = `<button type="button" data-choice="-1">Вернуться в коридор</button> <small>Концовок найдено: ${this.found.size} из ${endings.length}</small>`;
    // An empty told yields an empty string, so no small tag appears. An ending has no buttons, and
    // the empty join lets the way back and the tally take their place.
    return `<div class="thornquill-note">${this.told && `<small>${this.told}</small>`}<p>${text}</p><p>${buttons.join(' ') || end}</p></div>`;
  }
}
