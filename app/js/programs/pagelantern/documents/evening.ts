/*
 * Holds a four-page introduction to working at a desktop, as pairs of Russian and English text. It
 * stands first on the reader's shelf, so a new window opens with it. Each body starts with an icon
 * key in square brackets, which `readWriting` replaces with the picture from `Icons`; a key that
 * is not there stays in the text as written. The picture key is the same in both halves of a pair,
 * so the two languages show the same picture. The `icon` field is separate from these and serves
 * the menu of documents.
 */
import type { Writing } from './document.ts';

/**
 * The search test leans on the Russian third page. `ctrl+z` must stand there once and on no
 * earlier page, so that a search from page one skips two pages and marks a single place. `окн`
 * must stand in that body at least twice, so that Enter can move from the first mark to the
 * second; it now stands there six times. The heading Окна does not count, because marks are made
 * in bodies alone. Text is searched piece by piece between tags, so `Alt+Space` is found, but
 * `press Alt+Space` is not: the `<b>` stands between them.
 */
export const evening: Writing = {
  icon: 'my-computer',
  title: ['Orvane 98 за один вечер', 'Orvane 98 in One Evening'],
  author: ['Quorvex, отдел терпения', 'Quorvex, Department of Patience'],
  pages: [
    {
      subhead: ['Начало вечера', 'Early evening'],
      heading: ['Включили. Что теперь?', 'It Is On. What Now?'],
      body: [
        `<p>[my-computer]Если вы читаете это с экрана, первые две страницы обычного учебника можно пропустить: вилка в розетке, кнопка нажата.</p>
        <p>Перед вами <b>рабочий стол</b>. Он называется столом, потому что на нём через неделю ничего нельзя будет найти.</p>
        <p>Внизу полоса с кнопкой <b>Пуск</b>. Начинается всё с неё. Заканчивается тоже с неё, и это единственная шутка системы, которую никто не заметил, пока не попробовал выключить.</p>
        <ul><li>Один щелчок выбирает.</li><li>Два щелчка открывают.</li><li>Три щелчка показывают характер.</li></ul>
        <p>Правая кнопка мыши всегда знает, что можно сделать с вещью под стрелкой. Спрашивайте её смело, она не обижается.</p>`,
        `<p>[my-computer]If you are reading this on the screen, you may skip the first two pages of an ordinary textbook: the plug is in and the button is pressed.</p>
        <p>In front of you is the <b>desktop</b>. It is called that because in a week nothing can be found on it.</p>
        <p>Below is a bar with the button <b>Start</b>. Everything starts there. Everything ends there, too, which is the one joke of the system that nobody noticed until they tried to switch it off.</p>
        <ul><li>One click chooses.</li><li>Two clicks open.</li><li>Three clicks show character.</li></ul>
        <p>The right mouse button always knows what can be done with the thing under the pointer. Ask it freely, it does not mind.</p>`,
      ],
    },
    {
      subhead: ['Чай заварен', 'The tea is ready'],
      heading: ['Файлы и куда они деваются', 'Files and Where They Go'],
      body: [
        `<p>[folder]Всё, что вы пишете, рисуете и записываете, лежит в <b>файлах</b>. Файлы лежат в папках, папки в других папках, и где-то в самой глубине лежит то, что вы ищете.</p>
        <p>Три правила, которые сберегут вам субботу:</p>
        <ol><li>Сохраняйте раньше, чем похвастаетесь.</li>
        <li>Не называйте файл «Новый». Через год их будет сорок.</li>
        <li>Удалённое сперва попадает в <b>Корзину</b>. Из неё ещё можно вернуть. Из пустой корзины возвращать нечего, и она это знает.</li></ol>
        <p>Потеряли? <b>Пуск</b>, <b>Найти</b>. Помните хотя бы одно слово из письма: этого достаточно.</p>`,
        `<p>[folder]Whatever you write, draw or record lies in <b>files</b>. Files lie in folders, folders in other folders, and somewhere at the very bottom lies the thing you are looking for.</p>
        <p>Three rules that will save your Saturday:</p>
        <ol><li>Save before you boast.</li>
        <li>Do not call a file "New". In a year there will be forty of them.</li>
        <li>What you delete goes to the <b>Recycle Bin</b> first, and can come back from it. From an empty bin nothing comes back, and the bin knows it.</li></ol>
        <p>Lost something? <b>Start</b>, <b>Find</b>. Remember one single word of the letter: that is enough.</p>`,
      ],
    },
    {
      subhead: ['Чай остыл', 'The tea has gone cold'],
      heading: ['Окна', 'Windows'],
      body: [
        `<p>[notepad]Программы живут в окнах. У каждого окна три кнопки в углу: спрятать, развернуть, закрыть. Их порядок выучивают после первого закрытого реферата.</p>
        <table><tr><th>Клавиши</th><th>Что бывает</th></tr>
        <tr><td>Alt+Tab</td><td>другое окно</td></tr>
        <tr><td>Alt+F4</td><td>на одно окно меньше</td></tr>
        <tr><td>Ctrl+Z</td><td>как будто этого не было</td></tr>
        <tr><td>Ctrl+S</td><td>спокойный сон</td></tr></table>
        <p>Окно можно взять за синюю полосу и отнести в сторону. Если оно ушло за край экрана, нажмите <b>Alt+Пробел</b>: у каждого окна есть меню, и в нём слово «Переместить».</p>`,
        `<p>[notepad]Programs live in windows. Every window has three buttons in its corner: hide, grow, close. You learn their order after the first essay closed by mistake.</p>
        <table><tr><th>Keys</th><th>What happens</th></tr>
        <tr><td>Alt+Tab</td><td>another window</td></tr>
        <tr><td>Alt+F4</td><td>one window less</td></tr>
        <tr><td>Ctrl+Z</td><td>as if it had never been</td></tr>
        <tr><td>Ctrl+S</td><td>a quiet night</td></tr></table>
        <p>Take a window by its blue bar and carry it aside. If it has wandered off the screen, press <b>Alt+Space</b>: every window has a menu, and in it the word "Move".</p>`,
      ],
    },
    {
      subhead: ['Далеко за полночь', 'Long past midnight'],
      heading: ['Если всё пропало', 'If Everything Is Lost'],
      body: [
        `<p>[warning]Синий экран с белыми буквами выглядит страшнее, чем есть. Машина говорит: «Я запуталась». Нажмите любую клавишу. Если не помогло, нажмите другую любую.</p>
        <p>Программа не отвечает? <b>Ctrl+Alt+Del</b> показывает список тех, кто занят. Выберите ту, что молчит, и отпустите её. Она не обидится: она уже не здесь.</p>
        <p>Если не помогает ничего, выключите машину, сосчитайте до десяти и включите снова. Десять секунд нужны не машине. Они нужны вам.</p>
        <p><i>Вечер окончен. Вы умеете больше, чем ваш сосед. Завтра он придёт спрашивать.</i></p>`,
        `<p>[warning]A blue screen with white letters looks worse than it is. The machine says: "I am confused." Press any key. If that does not help, press another any key.</p>
        <p>A program is not answering? <b>Ctrl+Alt+Del</b> lists everybody who is busy. Choose the silent one and let it go. It will not be hurt: it is no longer here.</p>
        <p>If nothing helps at all, switch the machine off, count to ten and switch it on again. The ten seconds are not for the machine. They are for you.</p>
        <p><i>The evening is over. You now know more than your neighbor. He will come and ask tomorrow.</i></p>`,
      ],
    },
  ],
};
