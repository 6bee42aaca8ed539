// Calculator of frames per second: processor, graphics card, game and resolution.
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSite({
    key: 'blazecard',
    title: 'Blazecard. Калькулятор кадров',
    about: 'Сколько кадров в секунду покажет ваш компьютер и что об этом думать.',
    topic: 'computers',
    words: 'видеокарта 3d ускоритель fps железо',
    load: async () => (await import('./site.ts')).blazecardSite,
  });
}
