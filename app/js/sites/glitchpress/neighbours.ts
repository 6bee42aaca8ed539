import { elsewhere } from '#kits/sites/elsewhere.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = `<pre>${elsewhere('echomoss', 'ECHOMOSS')}    модератор не спит. проверено в 3:40, 4:15 и 5:02            f0n
${elsewhere('veilcase', 'VEILCASE')}    кодовое слово подобрала с четвёртого раза, теперь страшно   Крыса
${elsewhere('sentrel', 'SENTREL')}     антивирус от ветеринаров. сестра говорит, и меня бы туда    Костыль
${elsewhere('hintcrypt', 'HINTCRYPT')}   ломают игры. игры не отбиваются. скука                      f0n
${elsewhere('brightwork', 'BRIGHTWORK')}  хотели взломать, не нашли, где там кнопка                   Крыса</pre>`;
