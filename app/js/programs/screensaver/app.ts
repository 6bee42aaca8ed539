// Screen savers: pipes, stars and others, after how many minutes they start, settings, preview.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { marqueeKey } from './savers/marquee-text.ts';
import { AppScreensaver } from './screensaver.ts';

export function register(): void {
  window.appScreensaver = new AppScreensaver();
  registerSavedKeys('desktop', {
    title: ['Рабочий стол, оформление и язык', 'Desktop, its look and language'],
    keys: [marqueeKey],
  });
}
