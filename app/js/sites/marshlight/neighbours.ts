import { elsewhere } from '#kits/sites/elsewhere.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = `<h2>С кем перекликаемся</h2>
<p>${elsewhere('ostler', 'Ostler')}: делают коридоры. У нас коридоров нет. Поэтому дружим.</p>
<p>${elsewhere('veilcase', 'Veilcase')}: половина их дел похожа на наши вторники.</p>
<p>${elsewhere('critterfold', 'Critterfold')}: знают, чем кормить собак. Наших не кормите.</p>
<p>${elsewhere('hintcrypt', 'Hintcrypt')}: просят код на ясную погоду. Кода нет. Погода есть.</p>`;
