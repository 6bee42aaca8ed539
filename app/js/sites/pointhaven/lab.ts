/** The scene that shows the engine: the testers' room on the last evening before a build is due. */
export interface Lab {
  /** Empty means walking. */
  verb: string;
  /** The first thing of a command that takes two. */
  a: string;
  /**
   * Ids from `things`, shown in this order. A change puts a new array here and leaves the old one
   * as it was.
   */
  inv: string[];
  awake: boolean;
  rebooted: boolean;
  shelfOpen: boolean;
  /**
   * Kept apart from `inv`: the colander leaves the pockets once it is used on the computer, and
   * this flag still keeps it from being drawn on the shelf again.
   */
  colanderTaken: boolean;
  done: boolean;
  say: string;
  /**
   * Picks the speaker. It also ends up in a class name of the speech box, so a new speaker needs a
   * style as well.
   */
  who: 'narr' | 'hero' | 'gosha' | 'pc';
}

/**
 * Builds a new object and a new `inv` for each call, so a restarted game shares nothing with the
 * one before it.
 */
export const newLab = (): Lab => ({
  verb: '',
  a: '',
  inv: ['chicken', 'disk', 'mug'],
  awake: false,
  rebooted: false,
  shelfOpen: false,
  colanderTaken: false,
  done: false,
  say: 'Тестерская Pointhaven. Билд эпизода 202 надо сдать до пятницы.',
  who: 'narr',
});

/**
 * These words are the ids of the verbs too: `combine`, `single`, `pointAt` and `sentence` compare
 * them letter by letter. Rewording one here without the others cuts its branches off.
 */
export const verbs = ['Дать', 'Взять', 'Открыть', 'Закрыть', 'Смотреть', 'Говорить', 'Применить', 'Толкать'];

/**
 * The keys are the ids that `data-lab`, `looks` and the branches below use. The names are all
 * nominative, and `sentence` puts them in unchanged.
 */
export const things: Readonly<Record<string, string>> = {
  chicken: 'заводная курица',
  disk: 'дискета 202',
  mug: 'холодный кофе',
  colander: 'дуршлаг',
  gosha: 'Гоша',
  pc: 'компьютер',
  shelf: 'шкаф',
  poster: 'плакат',
  window: 'окно',
};

/**
 * The order matters: `pointAt` unpacks the pair straight into `lab.who` and `lab.say`.
 */
type Line = readonly [who: Lab['who'], say: string];

/**
 * Functions and not plain strings, because some answers depend on the state of the room at the
 * moment of looking.
 */
const looks: Readonly<Record<string, (lab: Lab) => string>> = {
  chicken: () => 'Заводная. Клюёт всё, кроме зерна.',
  disk: () => 'Билд 202. Весит 1,44 мегабайта и четыре месяца.',
  mug: () => 'Кофе сварен в среду. Среда была другая.',
  colander: () => 'Дуршлаг. В нашей фирме это средство защиты головы.',
  gosha: ({ awake }) =>
    awake ? 'Гоша не спит. Глаза открыты, это уже почти Гоша.' : 'Гоша спит и улыбается. Ему снится, что всё работает.',
  pc: ({ rebooted }) =>
    rebooted
      ? 'Работает. Тихо, чтобы не сглазить.'
      : 'На экране кружатся спирали. Смотреть неприятно, не смотреть не получается.',
  shelf: ({ shelfOpen }) =>
    shelfOpen ? 'Открыт. Внутри кассеты, носок и надежда.' : 'Шкаф подпёрт креслом. В кресле Гоша.',
  poster: () => 'Дровик и Плимб. Плакат вешали ровно, потом ушли, и он перевесился.',
  window: () => 'Снег. В июле мы рисовали его сами, теперь проверяем.',
};

const isHeld = (lab: Lab, id: string) => lab.inv.includes(id);

/** A command of two things, or nothing special. */
function combine(lab: Lab, verb: string, item: string, target: string): Line | undefined {
  const without = (id: string) => lab.inv.filter((each) => each !== id);
  // The sleeping Gosha is dealt with first, so the branches for the mug and the disk below can
  // count on him being awake. Nothing but the chicken changes `awake`; any other gift gets the
  // polite line and stays in the pockets.
  if (target === 'gosha' && !lab.awake) {
    if (item === 'chicken') {
      lab.awake = true;
      lab.inv = without('chicken');
      return ['gosha', 'А?! Что?! Не повторяется! Ой. Уберите курицу. Кресло откатил, проходите.'];
    }
    return ['narr', 'Гоша спит. Вежливо его не разбудить, пробовали с утра.'];
  }
  if (target === 'gosha' && item === 'mug') {
    lab.inv = without('mug');
    return ['gosha', 'Холодный. Старый. Мой! Всё, я человек. Давайте вашу дискету.'];
  }
  if (target === 'gosha' && item === 'disk') {
    // The order of the two conditions decides which complaint is heard: first the hypnotising
    // machine, then the missing coffee.
    if (!lab.rebooted)
      return ['gosha', 'На чём я её проверю? Машина третий день гипнотизирует отдел. Не смотрите на спираль.'];
    // The mug leaves the pockets in one place, when Gosha drinks it, so still holding it means
    // that he has had no coffee.
    if (isHeld(lab, 'mug')) return ['gosha', 'Дискету вижу. Кофе не вижу. Без кофе подписываю только стены.'];
    lab.inv = without('disk');
    lab.done = true;
    return [
      'gosha',
      'Смотрю... хожу в стену... держит! Подпись, печать, отпечаток чашки. Эпизод 202 сдан. Сегодня только четверг!',
    ];
  }
  // Doesn't ask whether Gosha is awake: the colander is drawn only in an open shelf, and the shelf
  // opens only after he has woken.
  if (target === 'pc' && item === 'colander') {
    lab.inv = without('colander');
    lab.rebooted = true;
    return ['pc', 'СЛУШАЙ ХОЗЯ... бип. Клавиатура найдена. Память найдена. Совесть найдена. Доброе утро.'];
  }
  // Talk without any effect: the disk stays in the pockets, and only Gosha can set `done`.
  if (target === 'pc' && item === 'disk')
    return [
      'hero',
      lab.rebooted
        ? 'Тестировать должен тестер. Иначе зачем мы его будили.'
        : 'В спираль? Нет уж. Сначала чем-нибудь накрыть.',
    ];
  if (target === 'pc' && item === 'mug') return ['hero', 'Кофе в компьютер льют только один раз.'];
  // The sleeping Gosha has been answered above, so this is the chicken used on anything else. It
  // is caught again and stays in `inv`.
  if (item === 'chicken') return ['narr', 'Курица клюнула и пошла дальше. Пришлось ловить.'];
  // Giving always gets a reply here. Applying returns undefined, and `pointAt` then says that the
  // two will not make friends.
  return verb === 'Дать' ? ['hero', 'Ему это не нужно. Мне, впрочем, тоже.'] : undefined;
}

function single(lab: Lab, verb: string, id: string): Line | undefined {
  // Looking is answered before all else and never returns undefined, which is why `refusals` has
  // no entry for it.
  if (verb === 'Смотреть') return ['hero', looks[id]?.(lab) ?? ''];
  if (id === 'shelf' && verb === 'Открыть') {
    if (lab.shelfOpen) return ['hero', 'Шире некуда.'];
    // The link between the first two steps of the puzzle: the chair with the sleeper blocks the
    // shelf until the chicken has done its work.
    if (!lab.awake) return ['hero', 'Кресло мешает. В кресле мешает Гоша.'];
    lab.shelfOpen = true;
    return ['narr', 'Скрип. За кассетами блестит дуршлаг.'];
  }
  if (id === 'shelf' && verb === 'Закрыть') {
    if (!lab.shelfOpen) return ['hero', 'Закрыт. Горжусь.'];
    lab.shelfOpen = false;
    return ['narr', 'Скрип в обратную сторону.'];
  }
  if (id === 'colander' && verb === 'Взять') {
    lab.colanderTaken = true;
    lab.inv = [...lab.inv, 'colander'];
    return ['hero', 'Кладу во внутренний косой карман. С клапаном.'];
  }
  // `done` is asked only inside the awake branch, which is enough, as the disk cannot be signed by
  // a sleeper.
  if (id === 'gosha' && verb === 'Говорить')
    return lab.awake
      ? ['gosha', lab.done ? 'Тс-с. Я уже сплю.' : 'Я слушаю. Правым ухом, левое ещё спит.']
      : ['gosha', 'Хр-р-р... не повторяется... хр-р-р.'];
  if (id === 'gosha' && verb === 'Толкать') return ['gosha', lab.awake ? 'Э!' : 'Стена держит... хр-р-р.'];
  if (id === 'pc' && ['Толкать', 'Применить', 'Говорить'].includes(verb))
    return lab.rebooted ? ['pc', 'Бип.'] : ['pc', 'СЛУШАЙ ХОЗЯИНА. КУПИ КАССЕТУ. Вашей голове нужна защита? А моей?'];
  if (id === 'window' && verb === 'Открыть') return ['narr', 'Дунуло. Плакат перевесился обратно. Закрыли.'];
  if (id === 'poster' && verb === 'Говорить') return ['hero', 'Они думают. Один думает, второй улыбается.'];
  // Comes after the colander's own branch, so whatever gets here is either carried already or too
  // big. That makes the colander the one thing that can be added to the pockets.
  if (verb === 'Взять') return isHeld(lab, id) ? ['hero', 'Уже несу.'] : ['hero', 'Не влезет. Портной предупреждал.'];
  return undefined;
}

/**
 * Used when `single` returns undefined. Taking and looking always get an answer there, and giving
 * never reaches it, so those three verbs are absent.
 */
const refusals: Readonly<Record<string, string>> = {
  Открыть: 'Оно и так вся передо мной.',
  Закрыть: 'Закрыть это можно только морально.',
  Говорить: 'Молчит. Хороший собеседник.',
  Толкать: 'Не поддаётся. Уважаю.',
  Применить: 'Не вижу, как это поможет пятнице.',
};

/** The visitor points at a thing of the scene or of his pockets. */
export function pointAt(lab: Lab, id: string): void {
  const { verb, a } = lab;
  // Pointing twice at the same thing doesn't count as a pair; the sentence just goes on waiting
  // for another thing.
  const isSecond = a !== '' && a !== id;
  // Only a carried thing can open a command of two. Applying something that is not carried falls
  // through to `single`, which is how the computer answers with a beep. The early return keeps the
  // verb and the last spoken line.
  if (!isSecond && isHeld(lab, id) && (verb === 'Дать' || verb === 'Применить')) {
    lab.a = id; // The sentence waits for its second half.
    return;
  }
  // Three ways: a second thing goes to `combine`; no verb, or giving what is not in the pockets,
  // gets a fixed line; the rest goes to `single`. Both functions may already have changed `lab` by
  // the time their line is chosen.
  const line = isSecond
    ? (combine(lab, verb, a, id) ?? (['hero', 'Эти двое не подружатся.'] as const))
    : verb === '' || verb === 'Дать'
      ? (['hero', verb ? 'Дать можно только то, что в карманах.' : `Подошёл. Это ${things[id]}.`] as const)
      : (single(lab, verb, id) ?? (['hero', refusals[verb] ?? 'Хм.'] as const));
  [lab.who, lab.say] = line;
  // Every finished command, refused ones too, returns to walking, so the next one starts with
  // choosing a verb.
  lab.verb = '';
  lab.a = '';
}

/** The command so far. The engine knows no cases; its authors are proud of it. */
export function sentence({ verb, a }: Lab, hoverId = ''): string {
  const words = [verb || 'Идти к'];
  if (a) words.push(things[a] ?? a, verb === 'Дать' ? 'для' : 'с');
  // The first thing is not named twice while the pointer rests on it. With 'Дать', `a` = disk and
  // the pointer on gosha the result is 'Дать дискета 202 для Гоша'; with the pointer still on the
  // disk it ends at 'для'.
  if (hoverId && hoverId !== a) words.push(things[hoverId] ?? hoverId);
  return words.join(' ');
}
