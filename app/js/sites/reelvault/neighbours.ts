import { elsewhere } from '#kits/sites/elsewhere.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = `<h2>Куда хожу сам</h2>
<p>${elsewhere('flickcellar', 'Flickcellar')} пишет о кино, которое идёт. Я храню то, которое прошло. По средам спорим о звуке.</p>
<p>${elsewhere('zevvo', 'Zevvo')}. Снимают сами, показывают прямо на странице. Плёнку бы им. Но люди в кадре живые, и я досматриваю.</p>
<p>${elsewhere('burrowtown', 'Хор грузчиков', '/stage/hor-gruzchikov')}. Рояль, который вы видите в ролике, стоит теперь на пятом этаже. Я ездил, слушал.</p>`;
