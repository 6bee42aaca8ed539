import { answerWith } from '#lib/aside.ts';
import { Maker, type Order } from './maker.ts';

const maker = new Maker();
answerWith((order: Order) => maker.answer(order));
