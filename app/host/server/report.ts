import type { IncomingMessage, ServerResponse } from 'node:http';
import { refuse } from './files.ts';

/**
 * Hands a problem report on to the receiver that the user has named: the pages themselves may reach nobody outside. The
 * address comes in a header, which no form or picture can send, nor a page elsewhere.
 */
export async function passReport(request: IncomingMessage, response: ServerResponse, receiver: string): Promise<void> {
  if (!/^https?:/i.test(receiver) || !URL.canParse(receiver)) return refuse(response, 400, 'This is no web address');
  const gone = new AbortController();
  response.once('close', () => gone.abort());
  try {
    const parts: Buffer[] = [];
    for await (const part of request) parts.push(part);
    const isSent = request.method === 'POST';
    const answer = await fetch(receiver, {
      method: isSent ? 'POST' : 'GET',
      signal: gone.signal,
      ...(isSent && { body: Buffer.concat(parts), headers: { 'Content-Type': request.headers['content-type'] ?? '' } }),
    });
    const text = await answer.text();
    const headers = { 'Content-Type': 'text/plain; charset=utf-8', 'X-Content-Type-Options': 'nosniff' };
    response.writeHead(answer.status, { ...headers, 'Cache-Control': 'no-store' }).end(text);
  } catch {
    if (!gone.signal.aborted) refuse(response, 502, 'The receiver does not answer');
  }
}
