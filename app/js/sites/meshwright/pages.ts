/*
 * Builds the site's pages as HTML strings out of the data modules, without touching the document.
 * The caller passes in the shared pieces: the page head, links and rendered pictures. Buttons and
 * forms get no handlers here; they carry class names, field names and data attributes by which
 * other code finds them, as bindShop does with the shop form. Texts from the data modules go in as
 * markup, while forum titles, authors and posts are escaped first.
 */
import { options } from '#kits/sites/choices.ts';
import type { Forum } from '#kits/sites/forum.ts';
import { escape, escapeLines } from '#lib/escape.ts';
import { faq } from './faq.ts';
import { features, missing } from './features.ts';
import { gallery } from './gallery.ts';
import { people } from './people.ts';
import { shopMail, wares } from './shop.ts';
import { boards } from './threads.ts';
import { lessons } from './tutorials.ts';

/** What every page is put together from. */
interface PageParts {
  head(title: string): string;
  link(path: string, text: string): string;
  /**
   * No page in this module passes the third argument, so they all get the picture at its default
   * size.
   */
  renderImg(scene: string, title: string, large?: boolean): string;
}

/**
 * The rows of programs are written out by hand, while the scenes follow the gallery, so a new
 * gallery entry can be downloaded without a change here. Each scene button holds the scene and its
 * title, the same pair that saveScene takes as its first two arguments.
 */
export function downloadPage(site: PageParts): string {
  // The title also stands inside a quoted attribute, so a double quote in a gallery title would
  // cut data-name short.
  const scenes = gallery.map(
    ({ title, artist, scene }) =>
      `<tr><td><b>${title}</b></td><td>${artist}</td><td><button type="button" data-scene-file="${scene}" data-name="${title}">Скачать</button></td></tr>`,
  );
  return `${site.head('Download')}
    <p>Обе программы уже приехали на вашу машину вместе с системой: Янтина договорилась. Искать их надо в меню «Пуск», среди графики, а можно нажать здесь.</p>
    <table class="mw3d-list"><tr><th>Программа</th><th>Что внутри</th><th></th></tr>
      <tr><td><b>Meshwright 2.04</b><br><small>27.11.1998, 11,5 МБ</small></td><td>Вся мастерская: сетки, кривые, свет, ролики и игры.</td><td><button type="button" data-run="appMeshwright204">Запустить</button></td></tr>
      <tr><td><b>Meshwright 1.60</b><br><small>1995, 0,6 МБ</small></td><td>Маленькая, в одном окне. Куб, шар, цилиндр и тишина.</td><td><button type="button" data-run="appMeshwright">Запустить</button></td></tr>
      <tr><td><b>Клавиши на одном листе</b><br><small>текст</small></td><td>Распечатать и повесить рядом с монитором. Или вместо.</td><td><button type="button" data-keys>Сохранить</button></td></tr>
    </table>
    <h2>Готовые сцены</h2>
    <p>Файлы .mwb ложатся в C:\\My Documents\\Downloads и открываются двойным щелчком. Портить их можно и нужно.</p>
    <table class="mw3d-list">${scenes.join('')}</table>`;
}

/**
 * Features come in titled groups, each a heading with its own list, and the things the program
 * can't do are one flat list at the end.
 */
export function featuresPage(site: PageParts): string {
  const groups = features.map(
    ({ title, points }) => `<h2>${title}</h2><ul>${points.map((point) => `<li>${point}</li>`).join('')}</ul>`,
  );
  return `${site.head('Features')}<p>Список честный: каждую строчку мы сначала написали, потом сделали, потом переписали.</p>
    ${groups.join('')}<h2>Чего программа не умеет</h2><ul>${missing.map((point) => `<li>${point}</li>`).join('')}</ul>`;
}

/**
 * Shows one lesson when the id matches, otherwise the list of all lessons. A missing id and a
 * mistyped one therefore end on the same list instead of an error.
 */
export function tutorialsPage(site: PageParts, id = ''): string {
  const lesson = lessons.find((one) => one.id === id);
  if (!lesson) {
    // The lesson's id is renamed here because the function's own parameter is already called id.
    const list = lessons.map(
      ({ id: own, title, time, intro }) =>
        `<article><h2>${site.link(`/tutorials?lesson=${own}`, title)}</h2><small>${time}</small><p>${intro}</p></article>`,
    );
    return `${site.head('Tutorials')}<p>Уроки короткие. Откройте программу рядом с окном браузера и делайте по шагам: каждая цифра проверена на Янтине.</p>${list.join('')}`;
  }
  // The remainder closes the lessons into a ring: with three lessons, the one at index 2 leads to
  // (2 + 1) % 3 = 0, the first. The lesson was found in this same array, so its index is never -1
  // and the entry exists.
  const next = lessons[(lessons.indexOf(lesson) + 1) % lessons.length]!;
  return `${site.head('Tutorials')}<h2>${lesson.title}</h2><p><small>${lesson.time}</small></p>
    <div class="mw3d-item">${site.renderImg(lesson.scene, lesson.title)}<p>${lesson.intro}</p></div>
    <ol>${lesson.steps.map((step) => `<li>${step}</li>`).join('')}</ol>
    <p><button type="button" data-run="appMeshwright204">Открыть Meshwright</button></p>
    <p>${site.link('/tutorials', '&laquo; все уроки')} · дальше: ${site.link(`/tutorials?lesson=${next.id}`, next.title)}</p>`;
}

/**
 * Each entry is a pair of question and answer, shown in the order of the data.
 */
export function faqPage(site: PageParts): string {
  const answers = faq.map(([question, answer]) => `<dt>${question}</dt><dd>${answer}</dd>`);
  return `${site.head('FAQ')}<p>Вопросы настоящие. Ответы тоже, просто Янтина писала их после обеда.</p><dl>${answers.join('')}</dl>`;
}

/**
 * The form that bindShop works on. It looks for the class mw3d-shop, the cell marked data-sum and
 * the fields buyer and address, so these names have to change in both places together. The browser
 * holds back the submit event while a required field is empty or a count lies outside 0 to 99.
 */
export function shopPage(site: PageParts): string {
  // Each count field is named after the ware's id, which is how bindShop matches a number to its
  // price. All counts start at 0, in step with the sum of 0 written into the table, since the sum
  // is only recalculated on input.
  const rows = wares.map(
    ({ id, name, price, about }) =>
      `<tr><td><b>${name}</b><br>${about}</td><td class="mw3d-price">${price} у. е.</td><td><input type="number" name="${id}" min="0" max="99" value="0" aria-label="${name}"></td></tr>`,
  );
  return `${site.head('Shop')}<p>Программа бесплатная, а чайник нет. Всё заворачивает Янтина, марки клеит почтальон, рекордсмен по шару.</p>
    <form class="mw3d-shop"><table class="mw3d-list"><tr><th>Вещь</th><th>Цена</th><th>Штук</th></tr>${rows.join('')}
      <tr><th>Итого</th><th data-sum class="mw3d-price">0 у. е.</th><th></th></tr></table>
      <p><label>Кому <input name="buyer" maxlength="60" required></label> <label>Куда <input name="address" maxlength="120" size="34" required></label></p>
      <p><button type="submit">Написать заказ</button> <small>Откроется готовое письмо Янтине, останется отправить. Деньги вперёд не нужны: мы вам верим, вы нам тоже.</small></p></form>
    <p>Вопросы про посылки туда же: <a href="mailto:${shopMail}">${shopMail}</a></p>`;
}

/**
 * Shows one thread with a reply form, or, when the id matches none, all boards with a form for a
 * new thread.
 */
export function communityPage(site: PageParts, forum: Forum, id = ''): string {
  // The id arrives as text from the address while thread ids are numbers. Letters become NaN,
  // which equals nothing, and so lead to the list of boards.
  const thread = forum.getThreads().find((one) => one.id === Number(id));
  if (!thread) {
    // Boards appear in the order of their keys, and a board without threads still gets its heading
    // row. A thread whose section is not one of these keys is not listed, though its own address
    // still opens it.
    const groups = Object.entries(boards).map(([board, [title, about]]) => {
      const rows = forum
        .getThreads()
        .filter((one) => one.section === board)
        .map((one) => {
          // Relies on each thread having at least one post; an empty one would throw when the date
          // is read.
          const last = one.posts.at(-1)!;
          return `<tr><td>${site.link(`/community?thread=${one.id}`, escape(one.title))}</td><td>${one.posts.length}</td><td><small>${last.date}<br>${escape(last.author)}</small></td></tr>`;
        });
      return `<tr><th>${title} <small>${about}</small></th><th>Писем</th><th>Последнее</th></tr>${rows.join('')}`;
    });
    // The choices are pairs of board key and title. The key is what the filter above compares with
    // a thread's section.
    return `${site.head('Community')}<table class="mw3d-list mw3d-forum">${groups.join('')}</table>
      <h2>Новая тема</h2><form class="mw3d-thread"><p><select name="board" aria-label="Раздел">${options(Object.entries(boards).map(([board, [title]]) => [board, title]))}</select>
      <input name="title" maxlength="80" size="36" placeholder="О чём?" required> <input name="author" maxlength="40" placeholder="Имя" required></p>
      <p><textarea name="text" rows="4" cols="60" maxlength="1000" required></textarea></p><p><button type="submit">Спустить на воду</button></p></form>`;
  }
  const posts = thread.posts.map(
    ({ author, date, text }) =>
      `<article><b>${escape(author)}</b> <small>${date}</small><p>${escapeLines(text)}</p></article>`,
  );
  // The reply form carries the thread's id in data-thread, as none of its fields says which thread
  // is being answered.
  return `${site.head('Community')}<h2>${escape(thread.title)}</h2><div class="mw3d-posts">${posts.join('')}</div>
    <form class="mw3d-reply" data-thread="${thread.id}"><p><input name="author" maxlength="40" placeholder="Имя" required></p>
    <p><textarea name="text" rows="4" cols="60" maxlength="1000" required></textarea></p><p><button type="submit">Ответить</button></p></form>
    <p>${site.link('/community', '&laquo; все темы')}</p>`;
}

/**
 * The story is fixed text, and only the table of people comes from data. The picture is asked for
 * by scene name, through the same helper that the lessons use.
 */
export function aboutPage(site: PageParts): string {
  const team = people.map(
    ({ name, does, about }) => `<tr><td><b>${name}</b><br><small>${does}</small></td><td>${about}</td></tr>`,
  );
  return `${site.head('About')}
    <div class="mw3d-item">${site.renderImg('lighthouse', 'Вид из окна мастерской')}<div>
    <p>В 1991 году Фенна строила лодки и устала чертить шпангоуты. Хидде преподавал геометрию и устал объяснять, зачем она нужна. Они встретились на причале у одного и того же чертежа, с разных сторон.</p>
    <p>Первая программа умела рисовать ровно одну вещь: борт. Лодка поплыла. Заказчик спросил, можно ли в той же программе нарисовать ему кухню. Оказалось, что кухня — это лодка, которая никуда не спешит.</p></div></div>
    <p>С тех пор мы занимаем бывшую спасательную станцию у старого шлюза в Оудезейле, на метр двадцать ниже моря. В лодочном зале стоят четыре стола, две рабочие станции и одна лодка, на всякий случай. Название придумал столяр: shipwright строит корабли, wheelwright колёса, а вы, говорит, кто?</p>
    <h2>Кто здесь работает</h2><table class="mw3d-list">${team.join('')}</table>
    <h2>Как нас найти</h2><p>Поезд до конечной, потом велосипед вдоль воды. Если вода справа, вы едете к нам. Если слева, вы уже едете домой, приходите ещё. Звонок не работает, стучите в лодку.</p>`;
}
