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
    pages: [
      {
        path: '/clip/zeltra',
        title: 'Зелтра, «Выше крыш»',
        about: 'Клип о том, как снимали клип. Крыши, робот, дельтаплан.',
      },
      {
        path: '/clip/shumbel',
        title: 'Шумбель, «Таракан и червяк»',
        about: 'Сказка для младшего школьного возраста, исполненная очень громко.',
      },
    ],
    load: async () => (await import('./site.ts')).poligonSite,
  });
}
