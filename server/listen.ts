import { readFile } from 'node:fs/promises';
import { createServer as createHttpServer, type IncomingMessage } from 'node:http';
import { extname, normalize } from 'node:path';
import { buffer } from 'node:stream/consumers';
import type { createServer } from './createServer.ts';
import { NoConnection } from './Hooks.ts';

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.wasm': 'application/wasm',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.mp3': 'audio/mpeg',
  '.wav': 'audio/wav',
};

/** Such files never change: browsers keep them, the scripts already compiled, and open the app in half the time. */
const namedByContent = /[-.][\da-f]{32}\b/;
const forEver = 'max-age=31536000, immutable';

/** Paths of which nothing belongs to the app. */
const services = /^\/(api|files|documents|graphql)\b/;

/**
 * Puts a company server behind a port of this machine, with the browser build in `app` beside it. Resolves with the
 * address and a way to switch it off.
 */
export async function listen(
  server: ReturnType<typeof createServer>,
  { port = 0, app }: { port?: number; app?: string },
) {
  const http = createHttpServer(async (request, response) => {
    try {
      const { method, url = '/' } = request;
      const answer = await server.fetch(`http://${request.headers.host}${url}`, await read(request));
      const page = app && method === 'GET' && answer.status === 404 && !services.test(url);
      const { status, headers, body } = page ? await appFile(app, url) : answer;
      response.writeHead(status, Object.fromEntries(headers));
      if (body) for await (const part of body) response.write(part);
      response.end();
    } catch (error) {
      if (error instanceof NoConnection) return request.socket.destroy();
      console.error(error);
      response.writeHead(500).end();
    }
  });
  await new Promise<void>((done, failed) => {
    http.once('error', failed);
    http.listen(port, '127.0.0.1', done);
  });
  const address = http.address() as { port: number };
  return {
    url: `http://localhost:${address.port}`,
    /** Also ends requests that are still waiting, as a power cut would. */
    close: () =>
      new Promise<void>((done) => {
        http.close(() => done());
        http.closeAllConnections();
      }),
  };
}

async function read(request: IncomingMessage): Promise<RequestInit> {
  const { method } = request;
  const headers = request.headers as Record<string, string>;
  return method === 'GET' || method === 'HEAD'
    ? { method, headers }
    : { method, headers, body: await buffer(request) };
}

/** A file of the browser build; any other path is a place inside the app. */
async function appFile(app: string, url: string) {
  const path = normalize(decodeURIComponent(new URL(url, 'http://localhost').pathname));
  const file = extname(path) ? await readFile(app + path).catch(() => undefined) : undefined;
  if (file) {
    const headers = { 'Content-Type': types[extname(path)] ?? 'application/octet-stream' };
    return new Response(file, {
      headers: namedByContent.test(path) ? { ...headers, 'Cache-Control': forEver } : headers,
    });
  }
  if (extname(path)) return new Response(null, { status: 404 });
  return new Response(await readFile(`${app}/index.html`), { headers: { 'Content-Type': types['.html'] } });
}
