import { Lifetime } from '../../lib/lifetime.ts';
import { addLaterIcons } from '../icons.ts';
import { i18n, inLanguage, type TextPair } from '../texts.ts';
import '../texts-common.ts';
import '../tooltips.ts';
import { createList } from './create-list.ts';
import { createProgress } from './create-progress.ts';
import { createSelect } from './create-select.ts';
import { createSlider } from './create-slider.ts';
import { createSpin } from './create-spin.ts';
import { createTabs } from './create-tabs.ts';
import { createToolbar } from './create-toolbar.ts';
import { createTree } from './create-tree.ts';
import { make } from './make.ts';
import { menuBar } from './menu-bar.ts';
import type { MenuItem } from './open-menu.ts';

/** The page controls.html: every control in every state, to compare edges, colours and distances. */

await addLaterIcons();
const life = new Lifetime();
const samples = document.getElementById('samples')!;
const say = (russian: string, english: string) => inLanguage([russian, english]);

function group(title: TextPair, ...content: (Node | string)[]): void {
  samples.append(make('fieldset', 'group', make('legend', '', inLanguage(title)), ...content));
}

function markup(html: string): DocumentFragment {
  const template = document.createElement('template');
  template.innerHTML = html;
  return template.content;
}

const menuItems = (): MenuItem[] => [
  { label: say('Открыть', 'Open'), bold: true },
  {
    label: say('Создать', 'New'),
    icon: 'folder',
    submenu: [
      { label: say('Папку', 'Folder'), icon: 'folder' },
      { separator: true },
      { label: say('Текстовый документ', 'Text Document'), icon: 'file-txt' },
    ],
  },
  { separator: true },
  { label: say('Сохранить', 'Save'), shortcut: 'Ctrl+S' },
  { label: say('Вставить', 'Paste'), shortcut: 'Ctrl+V', disabled: true },
  { separator: true },
  { label: say('Строка состояния', 'Status Bar'), checked: true },
  { label: say('Крупные значки', 'Large Icons'), checked: 'dot' },
  { label: say('Мелкие значки', 'Small Icons') },
];
const bar = menuBar(
  {
    menus: () => [
      { label: say('Файл', 'File'), items: menuItems },
      { label: say('Правка', 'Edit'), items: menuItems },
      { label: say('Вид', 'View'), items: menuItems },
      { label: say('Сервис', 'Tools'), items: menuItems },
      { label: say('Справка', 'Help'), items: menuItems },
    ],
  },
  life,
);
const toolbar = createToolbar(
  {
    buttons: [
      { icon: 'tool-open', tooltip: () => say('Открыть', 'Open') },
      { icon: 'tool-save', disabled: () => true },
      { icon: 'tool-paste', disabled: () => true },
      { icon: 'tool-new', tooltip: () => say('Создать', 'New') },
      { separator: true },
      { icon: 'tool-folders', pressed: () => true },
      { icon: 'folder', label: () => say('Папки', 'Folders'), menu: menuItems },
    ],
  },
  life,
);
samples.before(bar.element, toolbar.element);

group(
  ['Кнопки', 'Buttons'],
  markup(`<div class="row"><button class="is-default">${say('ОК', 'OK')}</button><button>${say('Отмена', 'Cancel')}</button></div>
    <div class="row"><button disabled>${say('Применить', 'Apply')}</button><button class="is-pressed">${say('Нажата', 'Pressed')}</button></div>
    <div class="row"><button class="win-btn win-btn-sm">${say('Малая', 'Small')}</button><button autofocus>${say('С фокусом', 'Focused')}</button></div>`),
);
group(
  ['Выбор', 'Choices'],
  markup(`<div class="column">
    <label class="checkbox"><input type="checkbox" checked>${say('Показывать скрытые файлы', 'Show hidden files')}</label>
    <label class="checkbox"><input type="checkbox">${say('Запомнить вид', 'Remember the view')}</label>
    <label class="checkbox"><input type="checkbox" checked disabled>${say('Недоступно', 'Disabled')}</label>
    <label class="checkbox"><input type="checkbox" disabled>${say('Недоступно', 'Disabled')}</label>
    <label class="radio"><input type="radio" name="a" checked>${say('Классический стиль', 'Classic style')}</label>
    <label class="radio"><input type="radio" name="a">${say('Веб-стиль', 'Web style')}</label>
    <label class="radio"><input type="radio" name="b" checked disabled>${say('Недоступно', 'Disabled')}</label></div>`),
);
const fonts = createSelect(
  { items: ['Orvane Sans', 'Courier', 'Times', 'Symbol'], value: 'Courier', width: 120 },
  life,
);
const editable = createSelect({ items: ['8', '10', '12', '14'], value: '10', editable: true, width: 60 }, life);
const disabledSelect = createSelect({ items: [say('Недоступно', 'Disabled')], width: 120 }, life);
disabledSelect.disabled = true;
const spin = createSpin({ value: 15, min: 1, max: 60 }, life);
const disabledSpin = createSpin({ value: 15 }, life);
disabledSpin.disabled = true;
group(
  ['Поля', 'Fields'],
  markup(
    `<div class="row"><input class="field" value="C:\\ORVANE"><input class="field" disabled value="${say('Недоступно', 'Disabled')}" size="12"></div>`,
  ),
  make('div', 'row', fonts.element, editable.element, spin.element),
  make('div', 'row', disabledSelect.element, disabledSpin.element),
  markup(
    `<textarea class="field" rows="4" style="width:230px">${'Съешь же ещё этих мягких французских булок. The quick brown fox jumps over the lazy dog.\n'.repeat(4)}</textarea>`,
  ),
);
const slider = createSlider({ value: 30, ticks: 10, length: 130 }, life);
const vertical = createSlider({ value: 70, vertical: true, length: 70, ticks: 25 }, life);
const plain = createSlider({ value: 70, length: 80 }, life);
plain.disabled = true;
group(
  ['Ползунки и ход работы', 'Sliders and progress'],
  make('div', 'row', slider.element, vertical.element, plain.element),
  createProgress({ value: 0.6 }, life).element,
);
group(
  ['Простые элементы', 'Plain elements'],
  markup(`<div class="row"><input type="number" value="12" style="width:60px"><input type="range" value="40"><progress value="0.5"></progress></div>
    <select size="4" style="width:120px"><option selected>Orvane</option><option>Windbell</option><option>Almanac</option></select>`),
);
const tabs = createTabs(
  {
    chosen: 1,
    tabs: [
      {
        label: () => say('Фон', 'Background'),
        content: () => markup(`<button>${say('Обзор...', 'Browse...')}</button>`),
      },
      {
        label: () => say('Заставка', 'Screen Saver'),
        content: () =>
          markup(
            `<p style="margin:0">${say('Заставка появляется, если компьютер не используется.', 'A screen saver appears when the computer is idle.')}</p>`,
          ),
      },
      { label: () => say('Оформление', 'Appearance'), content: () => markup('') },
    ],
  },
  life,
);
tabs.element.style.cssText = 'width:260px;height:90px';
samples.append(tabs.element);

const many = createTabs(
  {
    chosen: 2,
    tabs: ['Общие', 'Фон', 'Заставка', 'Оформление', 'Эффекты', 'Веб', 'Настройка'].map((label) => ({
      label,
      content: () => make('p', '', label),
    })),
  },
  life,
);
many.element.style.cssText = 'width:240px;height:110px';
samples.append(many.element);

const files = [
  { name: 'AUTOEXEC.BAT', size: 1, kind: 'file-txt', date: '05.11.98' },
  { name: 'Мои документы', size: 0, kind: 'folder', date: '01.12.98' },
  { name: 'ORVANE', size: 0, kind: 'folder', date: '01.12.98' },
  { name: 'README.TXT', size: 12, kind: 'file-txt', date: '23.04.99' },
  ...Array.from({ length: 12 }, (_, index) => ({
    name: `PHOTO${index + 1}.BMP`,
    size: 225 + index,
    kind: 'file-txt',
    date: '12.08.99',
  })),
];
for (const view of ['details', 'icons', 'small', 'list'] as const) {
  const list = createList(
    {
      columns: [
        { label: () => say('Имя', 'Name'), text: (file) => file.name, width: 110 },
        {
          label: () => say('Размер', 'Size'),
          text: (file) => (file.size ? `${file.size} KB` : ''),
          width: 50,
          align: 'right',
          compare: (a, b) => a.size - b.size,
        },
        { label: () => say('Изменён', 'Modified'), text: (file) => file.date, width: 70 },
      ],
      items: files,
      icon: (file) => file.kind,
      view,
      multiple: true,
    },
    life,
  );
  list.choose(files.slice(1, 3));
  if (view === 'details') list.sort(0);
  list.element.style.cssText += 'width:270px;height:130px';
  samples.append(list.element);
}
const tree = createTree(
  {
    roots: [
      {
        value: 'desktop',
        label: say('Рабочий стол', 'Desktop'),
        icon: 'folder',
        open: true,
        children: [
          {
            value: 'computer',
            label: say('Мой компьютер', 'My Computer'),
            icon: 'my-computer',
            open: true,
            children: [
              { value: 'a', label: say('Диск 3,5 (A:)', '3½ Floppy (A:)'), icon: 'drive-floppy' },
              {
                value: 'c',
                label: '(C:)',
                icon: 'drive-c',
                children: [{ value: 'orvane', label: 'ORVANE', icon: 'folder' }],
              },
            ],
          },
          { value: 'bin', label: say('Корзина', 'Recycle Bin'), icon: 'recycle-bin' },
        ],
      },
    ],
  },
  life,
);
tree.choose('c');
tree.element.style.cssText = 'width:180px;height:130px';
samples.append(tree.element);
document.body.append(
  markup(
    `<div class="status-bar" style="margin-top:11px"><div class="status-pane">${say('Объектов: 16', '16 object(s)')}</div><div class="status-pane">3,42 MB</div></div>`,
  ),
);
document.documentElement.lang = i18n.getLanguage();
document.querySelector<HTMLElement>('[autofocus]')?.focus();
