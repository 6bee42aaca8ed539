/*
 * Offers small oddities about the world that answer a touch once, with a page of text and
 * sometimes a gift, a sound or a change of weather. `initWonders` turns the list into usable
 * spots; using one sets a flag named after its place, and that flag is the only memory kept. The
 * same flags hide the spot, give the count for the praise and tell `isOverlooked` which heights
 * have been climbed. The world's places must exist before the spots are made.
 */
import { noise } from '../rules/actors.ts';
import { addItem } from '../rules/bag.ts';
import { away } from '../rules/clock.ts';
import type { Game } from '../rules/game.ts';
import { setWeather } from '../rules/weather.ts';

/** Something nobody has sent him to. Each answers once. */
export interface Wonder {
  /**
   * Key into `world.places` and also the tail of the flag `wonder_<place>`. Two wonders at one
   * place would share a flag, and touching one would close both, so each place appears once in the
   * list.
   */
  place: string;
  /** Metres from the place's middle, and how near one must come; at the middle if left out. */
  at?: readonly [dx: number, dy: number, r: number];
  /** What F does. */
  label: string;
  /**
   * Shown as a single story page with `label` for its title.
   */
  text: string;
  /** Only then does it answer. */
  when?(game: Game): boolean;
  /**
   * Runs after the flag is set and before the page is shown.
   */
  act?(game: Game): void;
  /** From up there one sees how the land lies: the map learns the names of what is near. */
  isView?: boolean;
}

/**
 * Sets the values outright instead of adding to them. `void` drops the object that Object.assign
 * returns.
 */
const calm = ({ player }: Game) => void Object.assign(player, { hp: 100, bleed: 0, stamina: 100 });

export const WONDERS: readonly Wonder[] = [
  {
    place: 'start',
    at: [-9.6, -4, 3],
    label: 'Послушать автобус',
    text: 'Двери открыты, салон пустой, на сиденьях иней. Поют. Негромко, хором, чтобы не мешать водителю. Вы дослушали куплет до конца и только потом заметили, что сняли шапку.',
    // Checked anew each time the spot is offered: in daylight of 0.3 or more the bus stays silent,
    // but the wonder is not lost.
    when: (game) => game.daylight() < 0.3,
    act: (game) => game.sound2d('choir', 0.8),
  },
  {
    place: 'lighthouse',
    at: [4, 0.6, 3],
    label: 'Заглянуть в дверь маяка',
    text: 'Линза ловит берег и роняет его на пол, вверх ногами и в цвете. Камыш, лодка, тропа. На тропе стоите вы и машете. Руки у вас при этом в карманах.',
    isView: true,
  },
  {
    place: 'stoyanka',
    at: [10, -6, 4.4],
    label: 'Постучать в третий контейнер',
    text: 'Внутри закашляли. Потом кто-то поскрёб по железу, как раз там, где лежала ваша ладонь. И скрёб, пока вы её не убрали.',
    act: (game) => game.sound2d('knock'),
  },
  {
    place: 'oakpine',
    at: [0, 0, 4.5],
    label: 'Приложить ухо к Дубососне',
    text: 'Дуб и сосна срослись на высоте груди. Кора тёплая, внутри гудит, как в проводах к ясной погоде. Когда вы отняли ухо, облака над холмом уже расходились.',
    // `setWeather` is wrapped in `void` to fit an `act` without a result, as `addItem` is further
    // down.
    act: (game) => void setWeather(game, 'clear'),
  },
  {
    place: 'chapel',
    at: [0, 3.6, 2.6],
    label: 'Зажечь свечу',
    text: 'Огонёк встал ровно. За спиной кто-то вздохнул. И ещё кто-то. Вы насчитали семнадцать и не обернулись. Ноги перестали болеть.',
    act: calm,
  },
  {
    place: 'watertower',
    at: [0, 0, 5],
    label: 'Подняться на пару ступенек',
    text: 'Отсюда видно рельсы, пруд и трубу Кирпичного. На перилах висит плащ, насквозь мокрый, хотя дождя нет. В кармане карандаш, заточен с двух концов.',
    isView: true,
  },
  {
    place: 'farm',
    at: [0, 0, 6],
    label: 'Позвать корову',
    text: 'В тумане звякнул колокольчик. Ближе. Ещё ближе. По руке прошло тёплое дыхание, пахнуло молоком, и колокольчик пошёл обратно. В кормушке, под сеном, чей-то узелок с едой.',
    act: (game) => void addItem(game, 'sausage', 2),
  },
  {
    place: 'pond',
    at: [13, 6.4, 2.6],
    label: 'Бросить в пруд монету',
    text: 'Монета ушла без плеска. Лягушки смолкли. Потом у самых сапог звякнуло: на мокром песке лежали деньги, много, старые и новые. Сверху ваша монета. Сухая.',
    act: (game) => {
      // Added straight to the purse, so no quest or item is involved. The spot closes after one
      // use, which keeps it from being a steady income.
      game.player.money += 86;
      game.sound2d('plop');
    },
  },
  {
    place: 'halt',
    at: [0, 0, 5],
    label: 'Сверить часы с вокзальными',
    text: 'На платформе 16:39. Вы постояли минуту по своим. На платформе 16:39. Под ногами тонко, едва слышно запели рельсы.',
  },
  {
    place: 'kiln',
    at: [0, 0, 5],
    label: 'Погреть руки о печь',
    text: 'Тёплая. Погасла она в восемьдесят девятом, той ночью, как в неё положили колокольный язык. Кирпич под ладонью гудит на одной низкой ноте.',
    act: calm,
  },
  {
    place: 'petrol',
    at: [1, -1.7, 2.6],
    label: 'Снять шланг с колонки',
    text: 'Шланг сухой, лёгкий. Под ним, прижатые гайкой, лежали деньги и записка: «Сдача мужику в белой кепке. Сказал, мигом вернётся». Чернила выцвели до рыжего.',
    act: (game) => {
      game.player.money += 140;
      game.sound2d('money');
    },
  },
  {
    place: 'quarry',
    at: [0, 0, 9],
    label: 'Крикнуть в карьер «эй»',
    text: 'Эхо вернулось один раз. Второе «эй» было ближе, и голос был женский. Внизу перестали ходить.',
    // The noise starts where the player stands, which may be up to 9 metres from the middle of the
    // quarry.
    act: (game) => noise(game, game.player.x, game.player.y, 60, 'player'),
  },
  {
    place: 'bunker',
    at: [-3, -4.8, 3],
    label: 'Позвонить в дверь Объекта 7',
    text: 'Звонок работает. За дверью отодвинули стул. Шаги подошли и стали по ту сторону железа. Вы слышали, как там дышат. Там, наверное, слышали вас.',
    act: (game) => game.sound2d('bloodsucker_breath', 0.9),
  },
  {
    place: 'hide',
    at: [0, 0, 4],
    label: 'Оглядеться с вышки',
    text: 'Топь сверху рыжая, с чёрными окнами. Сухая тропа идёт по кривой ольхе, её видно, как шов на тулупе. В конце шва блестит белое: дверь «Кречет-5».',
    isView: true,
  },
  {
    place: 'windmill',
    at: [0, 0, 6],
    label: 'Положить ладонь на крыло',
    text: 'Крыло качнуло вас и отпустило. За мельницей стоит рябина, под ней холмик. На холмике лётная фуражка, прижата камнем, чтобы не унесло. Дальше туман и вся западная сторона.',
    isView: true,
  },
  {
    place: 'pioneers',
    at: [0, 0, 4],
    label: 'Встать на линейку',
    text: 'Вы встали с краю. Справа подвинулись. Никого не видно, только трава примята, двадцать шесть пар маленьких подошв. В ладонь вам положили что-то холодное. Сгущёнка. Две банки.',
    act: (game) => void addItem(game, 'sgushch', 2),
  },
  {
    place: 'mast',
    at: [0, 6, 4.4],
    label: 'Приложить ладонь к мачте',
    text: 'Под ладонью голоса, все, кто сейчас говорит на болоте. Марта ругается. Стёпа врёт про щуку. Кто-то зовёт Виталика. Один голос ваш. Он диктует, где вы стоите.',
    isView: true,
  },
  {
    place: 'dachas',
    at: [-15, 3, 2.8],
    label: 'Заглянуть в колодец',
    text: 'Внизу круг неба. Вы наклонились, и там наклонились. Вы отошли от сруба. Внизу плеснуло, будто и там отошли, но не сразу.',
  },
  {
    place: 'graveyard',
    at: [0, 0, 7.6],
    label: 'Ударить в рынду',
    text: 'Звук пошёл по ржавым бортам, от судна к судну. С последнего ответили, по уставу, двойным. На последнем нет ни рынды, ни палубы. Одни шпангоуты и чайки.',
    act: (game) => game.sound2d('bell', 0.6),
  },
  {
    place: 'tanks',
    at: [0, 0, 6],
    label: 'Прочитать правила на цистерне',
    text: 'Краска слезла, читается через слово: «Запрещается курить… шуметь… откликаться». Последнее подчёркнуто мелом. Мел свежий, крошится под пальцем.',
  },
];

/**
 * An unset flag counts as untouched, so a new wonder needs no entry anywhere else.
 */
const isTouched = (game: Game, place: string): boolean => game.flag(`wonder_${place}`) > 0;
/**
 * Counted afresh from the flags instead of being stored, so the number cannot drift from what has
 * been touched.
 */
export const wondersTouched = (game: Game): number => WONDERS.filter(({ place }) => isTouched(game, place)).length;

/** Whether he has looked over that place from somewhere high. */
export const isOverlooked = (game: Game, spot: { x: number; y: number }): boolean =>
  WONDERS.some(({ place, isView }) => isView && isTouched(game, place) && away(game.world.places[place]!, spot) < 330);

/**
 * Keyed by the exact number of wonders touched. The last key follows the length of the list, 20 at
 * present, so it moves by itself when wonders are added; 5 and 12 stay where they are.
 */
const praise: Readonly<Record<number, readonly [from: string, text: string]>> = {
  5: ['Художник Ряскин', 'Один военный ходит по болоту и всё трогает руками. Лица не помню. Руки напишу.'],
  12: ['Бабушка', 'Говорила ему: не ходи. Пошёл. И туда пошёл. Ну, храни его.'],
  [WONDERS.length]: [
    'Дед Ничей',
    'Всё обошёл, внучек, всё потрогал. Теперь и оно тебя знает. Деревня собрала, сколько могла. Бери, не стыдись.',
  ],
};

export function initWonders(game: Game): void {
  const { world } = game;
  for (const { place, at = [0, 0, 5], label, text, when, act, isView } of WONDERS) {
    // The offsets are added to the place's middle. A place missing from the world throws here, at
    // the start, and not when somebody comes near.
    const [x, y] = [world.places[place]!.x + at[0], world.places[place]!.y + at[1]];
    // Looks for the ground from 0.8 above the terrain, so a low floor or step there can carry the
    // spot instead of the bare earth.
    const z = world.groundAt(x, y, world.heightAt(x, y) + 0.8).h;
    game.addUsable({
      id: `wonder_${place}`,
      label,
      x,
      y,
      z,
      r: at[2],
      // The flag outranks the wonder's own condition: once touched, it stays closed whatever
      // `when` says.
      when: (g) => !isTouched(g, place) && (!when || when(g)),
      act: (g) => {
        // Must come before the count below, which is to include this wonder: with four touched
        // before, the fifth gives 5 and brings the first praise.
        g.setFlag(`wonder_${place}`);
        act?.(g);
        g.emit({ type: 'story', title: label, pages: [text] });
        // Only announces it. The names themselves depend on `isOverlooked`, which takes in spots
        // less than 330 from a touched height.
        if (isView) g.msg('На карте прибавилось названий.', '#a0e0ff');
        const count = wondersTouched(g);
        const said = praise[count];
        // For counts without an entry, such as 6, `said` is undefined and nobody speaks.
        if (said) g.news(...said, true);
        // Paid once: the count reaches the full number only with the last untouched wonder, and
        // after that none can be used again.
        if (count === WONDERS.length) g.player.money += 5000;
      },
    });
  }
}
