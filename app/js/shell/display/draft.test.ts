/*
 * Checks how a draft separates its own changes from those made elsewhere.
 */
import { expect, test } from 'vitest';
import { Draft } from './draft.ts';
import { getDefaultDisplaySettings } from './settings.ts';

test('the dialog applies what was changed in it, and not the wallpaper that somebody else has set meanwhile', () => {
  const draft = new Draft(getDefaultDisplaySettings());
  draft.change({ bgColor: '#123456', wallpaperMode: 'tile' });
  // Stretch is the default mode, so setting it again takes the mode out of the changes.
  draft.change({ wallpaperMode: 'stretch' });
  expect(draft.changes).toEqual({ bgColor: '#123456' });
  draft.settle({ ...getDefaultDisplaySettings(), bgColor: '#123456', wallpaper: 'winter' });
  expect([draft.changes, draft.working.wallpaper]).toEqual([{}, 'winter']);
});
