import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { connect, createServer, type Socket } from 'node:net';
import { errorCode } from './files.ts';

const patience = 2000;
const attempts = 20;
/** No recovery takes so long: whoever still holds the port then only keeps others from starting. */
const longestTurn = 300_000;

/**
 * Waits until no other process recovers this folder, and keeps others out until the answered function is called. An
 * open port tells them: the system closes it with its process, however that ends, where a note on the disk would stay.
 */
export async function takeTurn(folder: string, longest = longestTurn): Promise<() => void> {
  const name = createHash('sha256').update(folder).digest();
  const port = 20_000 + (name.readUInt32BE() % 10_000);
  const greeting = name.toString('hex');
  const end = performance.now() + longest;
  for (let attempt = 0; attempt < attempts && performance.now() < end; attempt++) {
    const waiting = new Set<Socket>();
    const server = createServer((socket) => {
      waiting.add(socket.on('error', () => {}));
      socket.unref().write(greeting);
    });
    try {
      await once(server.listen(port, '127.0.0.1'), 'listening');
    } catch (error) {
      if (errorCode(error) === 'EADDRINUSE' && (await waitForOther(port, greeting, longest))) continue;
      break; // The port belongs to another program, and tells nothing.
    }
    server.unref();
    return () => {
      server.close();
      for (const socket of waiting) socket.destroy();
    };
  }
  return () => {};
}

/** Settles when the holder of the port is done; false when it is a stranger, or never ends. */
function waitForOther(port: number, greeting: string, longest: number): Promise<boolean> {
  return new Promise((resolve) => {
    let heard = '';
    let isEndless = false;
    const socket = connect(port, '127.0.0.1');
    socket.setTimeout(patience, () => {
      isEndless = true;
      socket.destroy();
    });
    socket.on('data', (bytes) => {
      heard += bytes.toString('latin1');
      if (heard === greeting) socket.setTimeout(longest);
      else if (!greeting.startsWith(heard)) socket.destroy();
    });
    socket.on('error', () => {}); // It has just gone.
    socket.on('close', (hasFailed) => resolve(!isEndless && (heard === greeting || (hasFailed && heard === ''))));
  });
}
