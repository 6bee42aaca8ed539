// Pets and nature: an aquarium calculator, food rations, articles, and a night with a hedgehog.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  // The poll, comments and guestbook keys in site.ts all begin with this prefix. A new key there
  // must begin with it too, or this entry will not cover it.
  registerSavedKeys('critterfold', {
    title: ['Портал Critterfold', 'Critterfold pet portal'],
    prefixes: ['orvane_critterfold_'],
  });
  registerSite({
    key: 'critterfold',
    title: 'Critterfold ’98: портал о питомцах и природе',
    about: 'Кто живёт дома, кто под домом и сколько им насыпать. Аквариум считаем сами.',
    topic: 'people',
    words: 'кот собака хомяк аквариум рыбки корм ёж синица лягушка животные питомцы природа',
    pages: [
      { path: '/aquarium', title: 'Critterfold: паспорт аквариума' },
      { path: '/ration', title: 'Critterfold: сколько насыпать коту' },
      { path: '/article?id=hedgehog', title: 'Critterfold: ночь с ежом' },
    ],
    // The import waits until load is called, so registering costs none of the site's code or
    // styles.
    load: async () => (await import('./site.ts')).critterfoldSite,
  });
}
