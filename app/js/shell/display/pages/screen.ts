/*
 * Builds the page for colour depth and screen resolution. The select and the slider put their
 * choice into the draft; a single follower then reads the draft back and redraws the controls, the
 * caption and a miniature desktop whose window and taskbar shrink as the resolution grows.
 */
import type { Lifetime } from '../../../lib/lifetime.ts';
import { createSelect } from '../../controls/create-select.ts';
import { createSlider } from '../../controls/create-slider.ts';
import { group } from '../../controls/form.ts';
import { make } from '../../controls/make.ts';
import { t } from '../../texts.ts';
import type { Draft } from '../draft.ts';
import { createMonitor, screenWidth } from '../monitor.ts';
import { resolutions } from '../screen-size.ts';
import type { ColorDepth } from '../settings.ts';

const depths: ColorDepth[] = ['4bit', '8bit', '16bit', '32bit'];

export function screenPage(draft: Draft, life: Lifetime): HTMLElement {
  const monitor = createMonitor();
  const miniature = make('div', 'mini-window is-active', make('div', 'mini-title'), make('div', 'mini-field'));
  const bar = make('div', 'mini-taskbar');
  monitor.screen.append(miniature, bar);
  const colours = createSelect(
    {
      items: depths.map((depth) => ({ value: depth, label: t(`disp.${depth}`) })),
      value: draft.working.colorDepth,
      width: 150,
      name: t('disp.colours'),
      // The cast holds because the items are built from `depths`.
      onChange: (colorDepth) => draft.change({ colorDepth: colorDepth as ColorDepth }),
    },
    life,
  );
  const spectrum = make('div', 'disp-spectrum sunken');
  const sizeAt = (index: number) => resolutions[index] ?? '1024x768';
  // '800x600' is split into '800' and '600', which fill the two places of the text.
  const inWords = (size: string) => t('disp.points', ...size.split('x'));
  const area = createSlider(
    {
      max: resolutions.length - 1,
      ticks: 1,
      length: 70,
      name: t('disp.area'),
      meaning: (index) => inWords(sizeAt(index)),
      onInput: (index) => draft.change({ resolution: sizeAt(index) }),
    },
    life,
  );
  const points = make('div', 'disp-points');

  draft.follow(life, () => {
    const { resolution, colorDepth } = draft.working;
    monitor.showBackground(draft.working);
    colours.value = colorDepth;
    spectrum.dataset.depth = colorDepth;
    // A resolution outside the list gives -1 from `indexOf`, which is raised to 0, the first
    // position of the slider. The caption still tells the real size.
    area.value = Math.max(0, resolutions.indexOf(resolution));
    points.textContent = inWords(resolution);
    // A window of the same pixels is smaller on a larger screen.
    const share = screenWidth / Number.parseInt(resolution, 10);
    miniature.style.width = `${Math.round(330 * share)}px`;
    miniature.style.height = `${Math.round(240 * share)}px`;
    // The taskbar keeps at least 3 pixels, or it could vanish at large resolutions.
    bar.style.height = `${Math.max(3, Math.round(32 * share))}px`;
  });

  return make(
    'div',
    'sheet-page',
    monitor.element,
    make('div', '', t('disp.monitor'), make('div', '', t('disp.monitorName'))),
    make(
      'div',
      'disp-halves',
      group(t('disp.colours'), colours.element, spectrum),
      group(t('disp.area'), make('div', 'sheet-row', t('disp.less'), area.element, t('disp.more')), points),
    ),
  );
}
