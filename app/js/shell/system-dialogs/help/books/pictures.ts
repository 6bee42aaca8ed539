/*
 * Explains three ways to work with images: drawing in Paint, drawing in layers in Tintforge, and
 * leafing through a folder of pictures, with Snapvale for the overview in small cards. The bodies
 * use two kinds of anchor: data-run names a program to open, data-topic names another help topic.
 * The data-topic link at the end leads to 'wallpaper', an id defined in the looks book and not
 * here, so topic ids reach across books. Renaming that id there means changing the link here in
 * both languages.
 */
import type { HelpBook } from '../books.ts';

/**
 * Keywords may overlap between books: the English word 'wallpaper' stands in the paint topic here
 * and also in the wallpaper topic of the looks book, so one word can fit two topics. Only
 * image-viewer has a programs list, and there the id differs from the program name 'snapvale'; for
 * paint and tintforge the id is itself the name used in data-run. The Tintforge steps are a
 * numbered list because order counts: the photograph goes onto the chosen layer first, then a new
 * layer is made to draw above it. Key names and menu labels repeat what the programs show,
 * separately in each language.
 */
export const picturesBook: HelpBook = {
  title: ['Рисунки', 'Pictures'],
  topics: [
    {
      id: 'paint',
      title: ['Нарисовать картинку', 'Drawing a Picture'],
      keywords: ['Paint, рисование, кривая, заливка, фон рабочего стола', 'Paint, drawing, curve, filling, wallpaper'],
      content: [
        `<p><a data-run="paint">Откройте Paint</a>, выберите инструмент слева и краску внизу. Левая кнопка мыши рисует основным цветом, правая фоновым.</p>
        <ul>
          <li><b>Кривая</b>: проведите прямую, затем потяните её два раза, и она изогнётся.</li>
          <li><b>Многоугольник</b>: щёлкайте по углам, последний дважды.</li>
          <li><b>Выделенное</b> можно унести мышью. С клавишей <b>Ctrl</b> на месте останется копия, с <b>Shift</b> за ним потянется след.</li>
          <li>Нужной краски нет? Дважды щёлкните по похожей и смешайте свою.</li>
        </ul>
        <table>
          <tr><td>Ctrl+Z</td><td>вернуть, как было</td></tr>
          <tr><td>Esc</td><td>бросить начатую линию</td></tr>
          <tr><td>Стрелки, пробел</td><td>рисовать без мыши: пробел опускает и поднимает инструмент</td></tr>
        </table>
        <p>Картинка удалась? <b>Файл</b>, <b>В центр рабочего стола</b>.</p>`,
        `<p><a data-run="paint">Open Paint</a>, choose a tool on the left and a color below. The left mouse button draws with the foreground color, the right one with the background color.</p>
        <ul>
          <li><b>Curve</b>: draw a straight line, then pull it twice to bend it.</li>
          <li><b>Polygon</b>: click the corners, and the last one twice.</li>
          <li>What is <b>selected</b> can be carried away with the mouse. With <b>Ctrl</b> it leaves a copy behind, with <b>Shift</b> a whole trail.</li>
          <li>Is a color missing? Double-click one like it and mix your own.</li>
        </ul>
        <table>
          <tr><td>Ctrl+Z</td><td>takes back the last change</td></tr>
          <tr><td>Esc</td><td>gives up a line that you have begun</td></tr>
          <tr><td>Arrows, Space</td><td>draw without a mouse: Space puts the tool down and lifts it</td></tr>
        </table>
        <p>Do you like your picture? <b>File</b>, <b>Set as Wallpaper</b>.</p>`,
      ],
    },
    {
      id: 'tintforge',
      title: ['Рисовать слоями', 'Drawing in Layers'],
      keywords: ['Tintforge, слои, фильтры, сепия, фотографии', 'Tintforge, layers, filters, sepia, photographs'],
      content: [
        `<p>В <a data-run="tintforge">Tintforge</a> картинка лежит стопкой прозрачных листов. Рисуя на одном, вы не испортите остальные.</p>
        <ol>
          <li><b>Файл</b>, <b>Открыть</b>: фотография с вашего настоящего компьютера ляжет на выбранный слой. <b>Поместить рисунок</b> берёт картинку с диска этого.</li>
          <li><b>Слой</b>, <b>Новый слой</b>: рисуйте поверх неё.</li>
          <li>Глаз в списке слоёв прячет лист, ползунок под списком делает его прозрачнее.</li>
        </ol>
        <p>Любая строка <b>Истории</b> возвращает весь рисунок к тому моменту.</p>
        <p><b>Файл</b>, <b>Сохранить</b> сводит слои в одну картинку и кладёт её в «Мои рисунки». Сами слои живут до выключения компьютера.</p>`,
        `<p>In <a data-run="tintforge">Tintforge</a> a picture is a pile of clear sheets. What you draw on one does not spoil the others.</p>
        <ol>
          <li><b>File</b>, <b>Open</b>: a photograph of your real computer is laid onto the chosen layer. <b>Place Picture</b> takes one from the disk of this computer.</li>
          <li><b>Layer</b>, <b>New Layer</b>: draw above it.</li>
          <li>The eye in the list hides a sheet, the slider below the list lets the ones beneath shine through.</li>
        </ol>
        <p>Each line of the <b>History</b> takes the whole picture back to that moment.</p>
        <p><b>File</b>, <b>Save</b> makes one picture of all layers and puts it into My Pictures. The layers themselves last until the computer is switched off.</p>`,
      ],
    },
    {
      id: 'image-viewer',
      programs: ['snapvale'],
      title: ['Посмотреть картинки', 'Looking at Pictures'],
      keywords: ['просмотр рисунков, Snapvale, слайд-шоу, миниатюры', 'Imaging, Snapvale, slide show, thumbnails'],
      content: [
        `<p>Двойной щелчок открывает картинку. Стрелки листают папку дальше, пробел запускает слайд-шоу.</p>
        <p>Картинок много? <a data-run="snapvale">Snapvale</a> раскладывает всю папку маленькими карточками: ищите глазами, а не по именам.</p>
        <p>Любую можно положить <a data-topic="wallpaper">на рабочий стол</a>.</p>`,
        `<p>A double click opens a picture. The arrows leaf through its folder, Space starts a slide show.</p>
        <p>Are there many? <a data-run="snapvale">Snapvale</a> lays the whole folder out as small cards: look for a picture, not for its name.</p>
        <p>Each of them can become <a data-topic="wallpaper">your wallpaper</a>.</p>`,
      ],
    },
  ],
};
