/*
 * Builds the page that limits a search by kind of file and by size. The size limit joins two
 * controls: the list picks the direction, and the number can be changed, and counts, only while a
 * direction is chosen. clear() calls followLimit after emptying the list so that the two agree.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { createSelect } from '#shell/controls/create-select.ts';
import { createSpin } from '#shell/controls/create-spin.ts';
import { captionFor, translatedText } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type Kind, kinds } from './find.ts';

/** What kind of file it is, and how large. */
export function createKindPage(life: Lifetime) {
  const kind = createSelect({ items: [] }, life);
  const limit = createSelect({ items: [], onChange: () => followLimit() }, life);
  const kilobytes = createSpin({ value: 10, min: 1, max: 99_999, width: 70 }, life);
  const followLimit = () => {
    kilobytes.disabled = !limit.value;
  };
  showInLanguage(life, () => {
    kind.show([
      { label: t('find.kindAny'), value: '' },
      ...kinds.map((value) => ({ label: t(`find.kind.${value}`), value })),
    ]);
    limit.show([
      { label: t('find.anySize'), value: '' },
      { label: t('find.atLeast'), value: 'atLeast' },
      { label: t('find.atMost'), value: 'atMost' },
    ]);
  });

  return {
    content: () =>
      make(
        'div',
        'find-page',
        captionFor(kind.element, 'find.kind', life),
        kind.element,
        captionFor(limit.element, 'find.size', life),
        make('div', 'find-row', limit.element, kilobytes.element, translatedText('find.kilobytes', life)),
      ),
    clear(): void {
      kind.value = '';
      limit.value = '';
      followLimit();
    },
    // The chosen value becomes the name of the property, so it must be atLeast or atMost as in
    // Conditions: at least 10 KB gives { atLeast: 10240 }, and no limit gives an empty object,
    // which any size fits.
    read: () => ({
      kind: kind.value as Kind | '',
      size: limit.value ? { [limit.value]: kilobytes.value * 1024 } : {},
    }),
  };
}
