// Builds the browser app when its sources have changed, and serves it with the company's server on one port.
import { app, build } from './build.ts';
import { serveCompany } from './serveCompany.ts';

build();
const port = Number(process.env.PORT || 8080);
try {
  await serveCompany({ port, app });
} catch (error) {
  if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
  console.error(`Port ${port} is taken: choose another one with PORT=8081 npm start`);
  process.exitCode = 1;
}
