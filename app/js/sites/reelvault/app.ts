// An archive of video clips: pages of each, and how long a modem takes to download them.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

/**
 * Only announces the site: the keys it saves and its entry in the registry.
 */
export function register(): void {
  // The two listed keys do not begin with the prefix, so they have to be named in full.
  registerSavedKeys('reelvault', {
    title: ['Видеоархив Reelvault', 'Reelvault video archive'],
    prefixes: ['orvane_reelvault_'],
    keys: ['reelvault_gb_comments', 'orvane_downloaded_videos'],
  });
  registerSite({
    key: 'reelvault',
    title: 'Reelvault ’98: архив видеороликов',
    about: 'Семь роликов в MPEG-1: трейлеры, концерты и одна стальная чайка. Качать ночью.',
    topic: 'cinema',
    words: 'видео ролик трейлер концерт аниме mpeg скачать модем видеоархив',
    pages: [
      { path: '/clip/piano', title: 'Reelvault: хор грузчиков несёт рояль' },
      { path: '/calc', title: 'Reelvault: сколько качать ролик вашим модемом' },
    ],
    // The import sits inside the function, so site.ts is not loaded until load is called.
    load: async () => (await import('./site.ts')).reelvaultSite,
  });
}
