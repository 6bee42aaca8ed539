/*
 * Registers the Russian and English wording for the 'snapvale' keys as a side effect of being
 * imported, so it has to be imported before those keys are looked up.
 */
import { addTexts } from '#shell/texts.ts';

// Each pair holds Russian first, then English.
addTexts({
  'snapvale.thumbs': ['Миниатюры', 'Thumbnails'],
  'snapvale.viewer': ['Просмотр', 'Viewer'],
  'snapvale.previous': ['Предыдущая картинка', 'Previous picture'],
  'snapvale.next': ['Следующая картинка', 'Next picture'],
  'snapvale.zoomIn': ['Крупнее', 'Zoom In'],
  'snapvale.zoomOut': ['Мельче', 'Zoom Out'],
  'snapvale.rotate': ['Повернуть', 'Rotate'],
  'snapvale.slideshow': ['Слайд-шоу', 'Slide Show'],
  'snapvale.wallpaper': ['На рабочий стол', 'Put on the desktop'],
  'snapvale.about': ['О программе', 'About'],
  'snapvale.folders': ['Папки', 'Folders'],
  'snapvale.preview': ['Предпросмотр', 'Preview'],
  'snapvale.count': ['Картинка {0} из {1}', 'Picture {0} of {1}'],
  'snapvale.zoom': ['Масштаб {0}%', 'Zoom {0}%'],
});
