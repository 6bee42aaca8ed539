/*
 * Builds the page on which a theme is chosen and the colours of desktop, title bar and windows are
 * altered. The controls write to the draft, and the draft calls show, which fills the controls and
 * the preview from it again. Which item is being coloured is kept in the page alone and decides
 * what the two colour buttons read and write.
 */
import type { Lifetime } from '../../../lib/lifetime.ts';
import { createSelect } from '../../controls/create-select.ts';
import { make } from '../../controls/make.ts';
import { inLanguage, t } from '../../texts.ts';
import { createColourButton } from '../colour-button.ts';
import type { Draft } from '../draft.ts';
import { coloursOf, schemeVariables, titleVariables } from '../scheme.ts';
import { themes } from '../themes.ts';

type Item = 'desktop' | 'title' | 'window';
const items: Record<Item, string> = { desktop: 'disp.itemDesktop', title: 'disp.itemTitle', window: 'disp.itemWindow' };

export function appearancePage(draft: Draft, life: Lifetime): HTMLElement {
  let item: Item = 'desktop';
  const downloaded = window.appDialogs.getDownloadedThemes();
  // A theme from the web is offered only once its id is among the downloaded ones; the others are
  // listed at once.
  const own = Object.entries(themes).filter(([id, { fromWeb }]) => !fromWeb || downloaded.includes(id));
  const preview = createPreview();
  const scheme = createSelect(
    {
      items: own.map(([id, { title }]) => ({ value: id, label: inLanguage(title) })),
      value: draft.working.themeId,
      width: 236,
      name: t('disp.scheme'),
      onChange: (themeId) => chooseTheme(draft, themeId),
    },
    life,
  );
  const choice = createSelect(
    {
      items: Object.entries(items).map(([value, text]) => ({ value, label: t(text) })),
      value: item,
      width: 236,
      name: t('disp.item'),
      onChange: (value) => choose(value as Item),
    },
    life,
  );
  // Each button replaces one end of the title's gradient and hands the other end back unchanged.
  // The colours are read at the moment of the pick, so earlier changes are kept.
  const first = createColourButton((colour) => paint(colour, coloursNow()[1]), life);
  const second = createColourButton((colour) => paint(coloursNow()[0], colour), life);
  first.element.ariaLabel = t('disp.colour');
  second.element.ariaLabel = t('disp.colour2');
  const secondField = make('div', 'sheet-column', make('label', '', t('disp.colour2')), second.element);

  // Desktop and window have a single colour, which is given twice so that both buttons can be
  // filled in the same way.
  const coloursNow = (): [first: string, second: string] => {
    const { bgColor, themeGrad, themeId, windowColor } = draft.working;
    if (item === 'desktop') return [bgColor, bgColor];
    if (item === 'window') {
      const face = schemeVariables(themes[themeId], windowColor)['--face'] ?? '#c0c0c0';
      return [face, face];
    }
    const colours = coloursOf(themeGrad);
    // A gradient of one colour gives the same value for both ends, and one without colours falls
    // back to '#000080'.
    return [colours[0] ?? '#000080', colours.at(-1) ?? '#000080'];
  };

  // The second colour counts for the title only: '#000080' and '#1084d0' become
  // linear-gradient(90deg, #000080, #1084d0). The other two items ignore it, and its button is
  // hidden for them.
  const paint = (one: string, other: string) => {
    if (item === 'desktop') draft.change({ bgColor: one });
    else if (item === 'window') draft.change({ windowColor: one });
    else draft.change({ themeGrad: `linear-gradient(90deg, ${one}, ${other})` });
  };

  const choose = (chosen: Item) => {
    item = chosen;
    choice.value = item;
    // The item is not part of the draft, so no listener runs by itself and the page must be
    // refreshed here.
    show();
  };

  const show = () => {
    const { themeId, themeGrad, windowColor, bgColor } = draft.working;
    scheme.value = themeId;
    [first.colour, second.colour] = coloursNow();
    secondField.style.visibility = item === 'title' ? 'visible' : 'hidden';
    // Clears the variables of the former theme, which the next one may not set again. The
    // background sits in the same attribute and so has to be set after this.
    preview.removeAttribute('style');
    preview.style.backgroundColor = bgColor;
    const theme = themes[themeId];
    const variables = { ...schemeVariables(theme, windowColor), ...titleVariables(theme, themeGrad) };
    for (const [name, value] of Object.entries(variables)) preview.style.setProperty(name, value);
  };

  preview.addEventListener('click', ({ target }) => {
    const part = target as Element;
    // The active title lies inside a miniature window, so it must be tested first. The title of
    // the window at the back counts as a window.
    if (part.closest('.mini-window.is-active .mini-title')) choose('title');
    else if (part.closest('.mini-window')) choose('window');
    else choose('desktop');
  });
  // This calls show at once, so the controls and functions it uses must exist by now.
  draft.follow(life, show);

  return make(
    'div',
    'sheet-page',
    preview,
    make('label', '', t('disp.scheme')),
    scheme.element,
    make(
      'div',
      'sheet-row disp-item',
      make('div', 'sheet-column', make('label', '', t('disp.item')), choice.element),
      make('div', 'sheet-column', make('label', '', t('disp.colour')), first.element),
      secondField,
    ),
  );
}

/** A theme brings its colours, and its wallpaper if it has one. */
function chooseTheme(draft: Draft, themeId: string): void {
  const theme = themes[themeId];
  if (!theme) return;
  const before = themes[draft.working.themeId]?.wallpaper;
  // If the former theme's wallpaper is still set and the new theme has none, it goes with its
  // theme and becomes 'none'. A wallpaper chosen apart from the theme stays, unless the new theme
  // brings its own.
  const isThemes = draft.working.wallpaper === before;
  draft.change({
    themeId,
    bgColor: theme.bg,
    themeGrad: theme.titleGrad,
    windowColor: '',
    ...(theme.wallpaper ? { wallpaper: theme.wallpaper } : isThemes ? { wallpaper: 'none' } : {}),
  });
}

function createPreview(): HTMLElement {
  const miniature = (className: string, title: string, ...content: Node[]) =>
    make('div', `mini-window ${className}`, make('div', 'mini-title', make('span', '', title)), ...content);
  return make(
    'div',
    'disp-preview sunken',
    miniature('is-back', t('disp.inactiveWindow')),
    miniature(
      'is-active',
      t('disp.activeWindow'),
      make('div', 'mini-menu', t('menu.file'), ' ', make('span', 'mini-chosen', t('disp.chosenText'))),
      make('div', 'mini-field', t('disp.windowText')),
      make('div', 'mini-button', t('btn.ok')),
    ),
  );
}
