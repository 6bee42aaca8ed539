/*
 * Explains single programs, either from a fixed list of answers or, through `helpWithProgram`, by
 * pointing to the page about the program in the help window. That function is the general way out,
 * meant for windows about which no entry has anything to say, so it should be asked last. In the
 * list, `at` holds beginnings of window ids and `program` the id of the program; they have to be
 * kept separately, as `win-snapvale` and `app_tf_` show. A window `app_meshwright204` also begins
 * with `app_meshwright`, so both Meshwright entries fit it, and the more specific one stands
 * first.
 */
import { escape } from '#lib/escape.ts';
import { programOfWindow } from '#shell/program-of-window.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import type { HelpEntry } from './entry.ts';

/** Over a program that nothing else is known about, the page of the help window about it. */
export function helpWithProgram(windowId: string): HelpEntry | undefined {
  // Within this function the name `window` means a window of the desktop and hides the global
  // object of the browser, so nothing global can be reached through it here.
  const window = winManager.windows.get(windowId);
  // An id that is not among the open windows gives undefined, which `&&` passes on;
  // `programOfWindow` is called only with a window that was found.
  const program = window && programOfWindow(window);
  // Reached in two cases: the window is no longer there, or it belongs to no known program. Past
  // this point `program` is certain, and its title and id can be used: the title is translated and
  // then escaped, because `q` is markup, and the id names the topic after `help:`.
  if (!program) return undefined;
  return {
    q: `Что в справке сказано про «${escape(t(program.title))}»?`,
    answer: 'В справке про неё есть страница. Я её заложил. Собой.',
    words: '',
    go: `help:${program.id}`,
    label: 'Прочитать подробнее',
  };
}

/** What the programs without help of their own are for, and how one begins. */
export const programEntries: readonly HelpEntry[] = [
  {
    q: 'Как научиться программировать?',
    at: 'app_stepbasic',
    answer:
      'С <strong>Stepbasic</strong>. Там уже лежит программа, которая здоровается первой. <b>F5</b> запускает её, <b>F1</b> объясняет слова. Поменяйте одну строчку, и вы программист. Дальше только кофе.',
    words: 'программиров программист stepbasic бейсик basic |научи учиться язык писать программу',
    program: 'stepbasic',
    go: 'cmd:stepbasic',
    label: 'Открыть Stepbasic',
  },
  {
    q: 'Что делают в Tintforge?',
    at: 'app_tf_',
    answer:
      'Рисуют слоями: испортили верхний, а нижний и не узнал. Выберите кисть слева, цвет под ней и ведите мышью. <b>История</b> справа помнит, где вы были правы.',
    words: 'tintforge тинтфордж сло |рисов фото программ',
    program: 'tintforge',
  },
  {
    q: 'Что делают в Meshwright 2.04?',
    at: 'app_meshwright204',
    answer:
      'Трёхмерные картинки и мультфильмы. Пробел открывает ящик с кубами, <b>F12</b> печёт готовую картинку, а уроки лежат на сайте Meshwright.',
    words: 'meshwright_2_04 meshwright 3d трехмерн |модел мультфильм программ',
    program: 'meshwright204',
  },
  {
    q: 'Что делают в Meshwright 1.60?',
    at: 'app_meshwright',
    answer:
      'Лепят вещи из точек и поворачивают их во все стороны. Пробел открывает ящик с кубами, <b>G</b> двигает, <b>R</b> вертит, <b>S</b> растягивает. Если вышла табуретка, вы на верном пути.',
    words: 'meshwright_1_60 mw160 |3d трехмерн модел программ meshwright',
    program: 'meshwright',
  },
  {
    q: 'Для чего программа архивации?',
    at: 'app_backup',
    answer:
      'Складывает файлы, настройки и сохранённые игры в один ящик, чтобы было откуда доставать. Отметьте галочками, что дорого, и нажмите кнопку. Остальное тоже отметьте.',
    words: 'программа_архивац |архивац копи backup',
    program: 'backup',
  },
  {
    q: 'Для чего дефрагментация?',
    at: 'app_defrag',
    answer:
      'Файлы на диске лежат кусками, как носки после стирки, а она собирает их в пары. Выберите диск и смотрите на квадратики. Трогать ничего не нужно, это и есть самое приятное.',
    words: 'для_чего_дефраг |дефраг defrag квадратик',
    program: 'defrag',
  },
  {
    q: 'Что показывает Snapvale?',
    at: 'win-snapvale',
    answer:
      'Все картинки папки сразу, маленькими. Выберите папку слева, дважды щёлкните по картинке, и она вырастет. <b>Слайд-шоу</b> перелистывает само, можно сидеть с чаем.',
    words: 'snapvale миниатюр слайд |картин фото просмотр',
    program: 'snapvale',
  },
  {
    q: 'Что делает Ripwell?',
    at: 'app_ripwell',
    answer:
      'Переписывает песни с компакт-диска в файлы. Вставьте диск, выберите дорожку и нажмите <b>Извлечь</b>. Диск при этом не худеет, я проверял.',
    words: 'ripwell переписать_диск граббер |диск песн музык mp3',
    program: 'ripwell',
  },
  {
    q: 'Что делает Cratewise?',
    at: 'app_cratewise',
    answer:
      'Открывает архивы: это файлы, в которые сложили другие файлы и сели сверху, чтобы застегнулось. Выберите архив и нажмите <b>Извлечь всё</b>.',
    words: 'cratewise архив zip распаков |файл открыть извлеч',
    program: 'cratewise',
  },
];
