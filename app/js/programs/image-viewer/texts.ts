/*
 * Registers the viewer's texts, each as a pair with Russian first and English second.
 */
import { addTexts } from '#shell/texts.ts';

// The toolbar puts its keys together as "imaging." and the name of the tool, so a search for
// "imaging.zoomIn" finds no use although there is one. Numbers in braces are filled by position:
// the text about a picture takes name, folder, width, height and kilobytes in that order. The
// slide show's text names 3 seconds, which has to agree with slideTime in the viewer.
addTexts({
  'imaging.title': ['Просмотр рисунков', 'Imaging'],
  'imaging.statusReady': ['{0}', '{0}'],
  'imaging.btnSlide': ['Слайд-шоу', 'Slide Show'],
  'imaging.btnSlideStop': ['Остановить', 'Stop the Show'],
  'imaging.statusSlideshowActive': [
    'Слайд-шоу: рисунок меняется каждые 3 секунды',
    'Slide show: a new picture every 3 seconds',
  ],
  'imaging.statusSlideshowStopped': ['Слайд-шоу остановлено', 'The slide show has stopped'],
  'imaging.broken': ['{0}: рисунок не читается', '{0}: the picture cannot be read'],
  'imaging.open': ['Открыть', 'Open'],
  'imaging.previous': ['Предыдущий рисунок', 'Previous picture'],
  'imaging.next': ['Следующий рисунок', 'Next picture'],
  'imaging.zoomIn': ['Крупнее', 'Zoom In'],
  'imaging.zoomOut': ['Мельче', 'Zoom Out'],
  'imaging.fit': ['По размеру окна', 'Fit the window'],
  'imaging.rotateLeft': ['Повернуть влево', 'Rotate left'],
  'imaging.rotateRight': ['Повернуть вправо', 'Rotate right'],
  'imaging.wallpaper': ['Сделать фоном рабочего стола', 'Set as Wallpaper'],
  'imaging.properties': ['Сведения о рисунке', 'About the picture'],
  'imaging.about': [
    'Имя: {0}\nПапка: {1}\nРазмер: {2} x {3} точек, 24 бита\nВ памяти: {4} КБ',
    'Name: {0}\nFolder: {1}\nSize: {2} x {3} pixels, 24 bits\nIn memory: {4} KB',
  ],
  'imaging.wallpaperRefused': [
    'Рисунок слишком велик: настройки экрана его не вместили. Фон остался прежним.',
    'The picture is too large for the display settings to hold. The wallpaper stays as it was.',
  ],
  'imaging.filter': ['Рисунки', 'Pictures'],
});
