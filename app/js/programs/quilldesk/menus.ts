/*
 * Builds the menu bar of the editor and the item lists for colours, undo and the clipboard, which
 * are exported for use elsewhere. Ticks, bold labels and disabled states are taken from the page
 * at the moment a list is built, so a list goes stale once the selection or the history changes.
 * Menus that depend on such state are therefore given as functions, while the fixed ones are plain
 * arrays. Actions pass the work on to the page, the editor or its document.
 */
import type { MenuBarEntry } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { Icons } from '#shell/icons.ts';
import { inLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import type { Page, PageCommand } from './page.ts';
import { colours, fonts, sizes } from './tables.ts';
import { bars, type QuilldeskWindow } from './window.ts';

const line: MenuItem = { separator: true };

// Runs once when the module loads and adds a swatch for each colour under `quilldesk-` and its
// code. `colourItems` builds the same key, so the two must change together.
for (const [colour] of colours) {
  Icons[`quilldesk-${colour}`] =
    '<svg class="px-icon" viewBox="0 0 16 16" shape-rendering="crispEdges">' +
    `<path d="M1 2h14v12H1z"/><path fill="${colour}" d="M2 3h12v10H2z"/></svg>`;
}

/**
 * Expects `#` and six hex digits: `#ff8000` is cut at 1, 3 and 5 into ff, 80 and 00, giving 255,
 * 128 and 0.
 */
const channels = (colour: string) => [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16));

/**
 * The page reports its colour as computed by the browser, in the form `rgb(255, 128, 0)`. The
 * table colour is put into exactly that form, spaces included, or the current colour would not be
 * found and shown in bold.
 */
export const colourItems = (page: Page): MenuItem[] =>
  colours.map(([colour, name]) => ({
    label: inLanguage(name),
    icon: `quilldesk-${colour}`,
    bold: page.look.colour === `rgb(${channels(colour).join(', ')})`,
    action: () => page.setColour(colour),
  }));

export const undoItem = (page: Page): MenuItem => ({
  label: t('menu.undo'),
  shortcut: 'Ctrl+Z',
  disabled: !page.canUndo,
  action: () => page.undo(),
});

/**
 * Cut, copy and delete need a selection that is not collapsed. Paste is offered at all times,
 * since the clipboard can only be read asynchronously; `page.paste()` falls back on the markup
 * last copied here when that reading fails.
 */
export const clipboardItems = (page: Page): MenuItem[] => [
  { label: t('menu.cut'), shortcut: 'Ctrl+X', disabled: !page.hasSelection, action: () => page.run('cut') },
  { label: t('menu.copy'), shortcut: 'Ctrl+C', disabled: !page.hasSelection, action: () => page.run('copy') },
  { label: t('menu.paste'), shortcut: 'Ctrl+V', action: () => page.paste() },
  { label: t('menu.delete'), shortcut: 'Del', disabled: !page.hasSelection, action: () => page.run('delete') },
  line,
  { label: t('menu.selectAll'), shortcut: 'Ctrl+A', action: () => page.run('selectAll') },
];

function formatItems(page: Page): MenuItem[] {
  // Read once for the whole list, so font and size are compared with the same state of the page.
  const { look } = page;
  // `label` is the text key without its prefix, and `name` serves both to query the state and to
  // run the command. Without a shortcut the spread adds no property at all. `isOn` answers false
  // while the page lacks the focus, so no tick is shown then.
  const command = (label: string, name: PageCommand, shortcut?: string): MenuItem => ({
    label: t(`quilldesk.${label}`),
    checked: page.isOn(name),
    action: () => page.run(name),
    ...(shortcut && { shortcut }),
  });
  return [
    {
      label: t('quilldesk.font'),
      submenu: fonts.map((font) => ({
        label: font,
        checked: font === look.font && 'dot',
        action: () => page.setFont(font),
      })),
    },
    {
      label: t('quilldesk.size'),
      submenu: sizes.map((size) => ({
        label: String(size),
        checked: size === look.size && 'dot',
        // `look.size` is in whole points, as the table sizes have to be for the dot to appear:
        // 16px * 0.75 matches 12.
        action: () => page.setSize(size),
      })),
    },
    { label: t('quilldesk.colour'), submenu: colourItems(page) },
    line,
    command('bold', 'bold', 'Ctrl+B'),
    command('italic', 'italic', 'Ctrl+I'),
    command('underline', 'underline', 'Ctrl+U'),
    line,
    command('left', 'justifyLeft'),
    command('center', 'justifyCenter'),
    command('right', 'justifyRight'),
    line,
    command('bullets', 'insertUnorderedList'),
  ];
}

export function menusOf(editor: QuilldeskWindow): MenuBarEntry[] {
  const { page } = editor;
  return [
    {
      label: t('menu.file'),
      // Handlers such as `editor.startAnew` are passed bare, so they must work without being
      // called on the editor. `save` and `saveAs` are wrapped, which calls them on the document
      // that the editor has at that moment.
      items: () => [
        { label: t('menu.new'), shortcut: 'Ctrl+N', action: editor.startAnew },
        { label: t('menu.open'), shortcut: 'Ctrl+O', action: editor.openOther },
        { label: t('menu.save'), shortcut: 'Ctrl+S', action: () => editor.document.save() },
        { label: t('menu.saveAs'), action: () => editor.document.saveAs() },
        line,
        { label: t('menu.print'), shortcut: 'Ctrl+P', action: editor.print },
        line,
        { label: t('menu.exit'), action: () => winManager.closeWindow(editor.window.id) },
      ],
    },
    {
      label: t('menu.edit'),
      items: () => [
        undoItem(page),
        { label: t('menu.redo'), shortcut: 'Ctrl+Y', disabled: !page.canRedo, action: () => page.redo() },
        line,
        ...clipboardItems(page),
        line,
        { label: t('quilldesk.find'), shortcut: 'Ctrl+F', action: editor.find },
        { label: t('quilldesk.findNext'), shortcut: 'F3', action: editor.findNext },
      ],
    },
    {
      label: t('menu.view'),
      // The name of a bar is at once its text key, the key of its state and the argument of
      // `toggle`, so a new entry in `bars` needs a matching text.
      items: () =>
        bars.map((bar) => ({
          label: t(`quilldesk.${bar}`),
          checked: editor.isShown(bar),
          action: () => editor.toggle(bar),
        })),
    },
    {
      label: t('quilldesk.insert'),
      items: [
        { label: t('quilldesk.date'), action: () => editor.insertMoment('date') },
        { label: t('quilldesk.time'), action: () => editor.insertMoment('time') },
        line,
        { label: t('quilldesk.picture'), action: editor.insertPicture },
      ],
    },
    { label: t('quilldesk.format'), items: () => formatItems(page) },
    {
      label: t('menu.help'),
      items: [{ label: t('quilldesk.help'), action: () => window.appDialogs?.openHelp('quilldesk') }],
    },
  ];
}
