/*
 * Runs `work` for each order and hands the answer over together with its buffers.
 */
import { answerWith, handOver } from '#lib/aside.ts';
import { type Answer, buffersOf, type Order, work } from './order.ts';

answerWith<Order, Answer>(function* (order) {
  const answer = yield* work(order);
  return handOver(answer, buffersOf(answer));
});
