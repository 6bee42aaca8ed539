/*
 * Supplies the help book about the look of the desktop: wallpaper, color schemes, the screen
 * saver, screen size, the picture tube effect and icons. It is constant data with no functions and
 * no changing state; each topic carries its title, keywords and HTML body in Russian first and
 * English second. The HTML does more than show text: anchors with a data-run attribute name what
 * to open, so commands inside the strings tie the book to the rest of the desktop. The type-only
 * import is erased on compilation, so it does not make this module load books.ts at run time.
 */
import type { HelpBook } from '../books.ts';

/**
 * Position picks the language: in title, keywords and content element 0 is Russian and element 1
 * English, and as both are strings a swap is easy to miss. The keywords array also has two
 * elements, not one per phrase: 'wallpaper, background, desktop picture' is a single string with
 * three phrases parted by commas. A data-run value may hold a command with an argument, as
 * 'control display' in the resolution topic does, so the space belongs to the value. Facts are
 * written out twice too: the 15 seconds before the former screen size returns stand in both bodies
 * and must change in both.
 */
export const looksBook: HelpBook = {
  title: ['Внешний вид', 'How It Looks'],
  topics: [
    {
      id: 'wallpaper',
      programs: ['display', 'desktop-look'],
      title: ['Рисунок рабочего стола', 'Desktop Wallpaper'],
      keywords: ['рисунок рабочего стола, фон, обои', 'wallpaper, background, desktop picture'],
      content: [
        `<ol>
          <li><a data-run="wallpaper">Откройте страницу «Фон»</a>.</li>
          <li>Выберите рисунок из списка; маленький монитор покажет, что получится.</li>
          <li>Свой рисунок добавит кнопка <b>Обзор</b>: подойдёт любая картинка из ваших документов.</li>
          <li>Нажмите <b>ОК</b>.</li>
        </ol>
        <p>Список <b>Расположить</b> растягивает рисунок на весь экран, ставит его по центру или мостит им стол, как плиткой.</p>`,
        `<ol>
          <li><a data-run="wallpaper">Open the Background page</a>.</li>
          <li>Choose a picture from the list; the small monitor shows the result.</li>
          <li>The <b>Browse</b> button adds a picture of your own: any picture among your documents will do.</li>
          <li>Press <b>OK</b>.</li>
        </ol>
        <p><b>Picture Display</b> stretches the picture over the whole screen, puts it in the middle or repeats it like tiles.</p>`,
      ],
    },
    {
      id: 'themes',
      title: ['Цвета и темы', 'Colors and Themes'],
      keywords: ['темы, цвета окон, схемы оформления', 'themes, window colors, color schemes'],
      content: [
        `<p>На <a data-run="themes">странице «Оформление»</a> список <b>Схема</b> меняет цвета всех окон сразу, а некоторые схемы приносят и свой рисунок.</p>
        <p>Отдельный цвет можно сменить самому: щёлкните в образце стол, заголовок или окно и нажмите кнопку с цветом. У заголовка их два, они плавно переходят друг в друга.</p>
        <p>Схема «Контрастная чёрная» помогает, если обычные цвета плохо видны.</p>`,
        `<p>On the <a data-run="themes">Appearance page</a> the list <b>Scheme</b> changes the colors of all windows at once, and some schemes bring a picture of their own.</p>
        <p>You may change single colors yourself: click the desktop, a title bar or a window in the sample, then press the color button. Title bars have two colors that blend into each other.</p>
        <p>The scheme High Contrast Black helps when the usual colors are hard to see.</p>`,
      ],
    },
    {
      id: 'screensaver',
      title: ['Заставка', 'Screen Saver'],
      keywords: ['заставка, бегущая строка, экран гаснет', 'screen saver, marquee, dark screen'],
      content: [
        `<p>Когда за компьютером никого нет, на экране появляется заставка: трубы, лабиринт, аквариум и другие. Она исчезает от первого движения мыши или клавиши, и всё остаётся, как было.</p>
        <p>Выбрать её можно на <a data-run="screensaver">странице «Заставка»</a>. Кнопка <b>Просмотр</b> покажет её сразу, а <b>Интервал</b> говорит, сколько минут ждать.</p>
        <p>Заставка <b>Бегущая строка</b> покажет ваш собственный текст: нажмите рядом с ней кнопку <b>Настройка</b>.</p>`,
        `<p>When nobody is at the computer, a screen saver appears: pipes, a maze, an aquarium and others. It goes away as soon as you move the mouse or press a key, and everything is as it was.</p>
        <p>Choose one on the <a data-run="screensaver">Screen Saver page</a>. <b>Preview</b> shows it at once, and <b>Wait</b> tells after how many minutes it begins.</p>
        <p>The <b>Marquee</b> shows a text of your own: press <b>Settings</b> beside it.</p>`,
      ],
    },
    {
      id: 'resolution',
      title: ['Размер экрана и число цветов', 'Screen Area and Colors'],
      keywords: ['разрешение экрана, крупный текст, число цветов', 'screen resolution, larger text, number of colors'],
      content: [
        `<p>Если надписи слишком мелкие, <a data-run="control display">откройте свойства экрана</a>, страницу <b>Настройка</b>, и сдвиньте ползунок <b>Область экрана</b> к слову «Меньше»: всё на экране станет крупнее.</p>
        <p>После смены размера компьютер спросит, оставить ли его. Не видите вопроса? Подождите 15 секунд, и вернётся прежний.</p>
        <p>Там же выбирается число цветов. При 16 и 256 цветах картинки состоят из точек, как на старых видеокартах.</p>`,
        `<p>If texts are too small, <a data-run="control display">open the display properties</a>, go to <b>Settings</b>, and move the slider <b>Screen Area</b> towards Less: everything on the screen becomes larger.</p>
        <p>After a change of size the computer asks whether to keep it. If you cannot see the question, wait for 15 seconds, and the former size returns.</p>
        <p>The number of colors is chosen there, too. With 16 and 256 colors pictures are made of dots, as on old video cards.</p>`,
      ],
    },
    {
      id: 'tube',
      title: ['Стекло кинескопа', 'Picture Tube Glass'],
      keywords: ['кинескоп, строки на экране', 'picture tube, lines on the screen'],
      content: [
        `<p>Тонкие строки и тёмные углы — это не поломка, а вид старого монитора. Их выключает и включает значок с монитором возле часов или флажок <b>Стекло кинескопа</b> на странице «Эффекты» <a data-run="display">свойств экрана</a>.</p>`,
        `<p>The fine lines and dark corners are no fault: this is how an old monitor looks. The monitor sign near the clock switches them off and on, and so does <b>Picture tube glass</b> on the Effects page of the <a data-run="display">display properties</a>.</p>`,
      ],
    },
    {
      id: 'icons-look',
      title: ['Другие значки', 'Other Icons'],
      keywords: ['смена значков, крупные значки', 'changing icons, large icons'],
      content: [
        `<p>Страница «Эффекты» <a data-run="display">свойств экрана</a> меняет значки компьютера, документов, сети и корзины. Выберите значок и нажмите <b>Сменить значок</b>; вернуть прежний поможет кнопка <b>Обычный значок</b>.</p>
        <p>Флажок <b>Крупные значки</b> увеличивает все значки стола.</p>`,
        `<p>The Effects page of the <a data-run="display">display properties</a> changes the icons of the computer, documents, network and Recycle Bin. Choose one and press <b>Change Icon</b>; <b>Default Icon</b> brings the former one back.</p>
        <p><b>Use large icons</b> enlarges all icons of the desktop.</p>`,
      ],
    },
  ],
};
