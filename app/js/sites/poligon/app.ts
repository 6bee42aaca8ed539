// Music videos that are drawn while they play, with a list and a player.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSavedKeys('poligon', { title: ['Клипы: громкость', 'Clips: volume'], prefixes: ['orvane_poligon_'] });
  registerSite({
    key: 'poligon',
    title: 'Полигон',
    about: 'Музыкальные клипы из одних треугольников. Компьютер рисует их прямо во время просмотра.',
    topic: 'music',
    words: 'клип клипы музыка видео группа песня смотреть полигоны трёхмерный',
    load: async () => (await import('./site.ts')).poligonSite,
  });
}
