const { request } = require('node:http');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
config.resolver.assetExts.push('wasm');

/** Where `npm run dev` has put the company's server. What the browser asks of it goes past Metro. */
const port = process.env.COMPANY_PORT;
const services = /^\/(api|files|documents|graphql|s_restore|app\.json)\b/;

if (port) {
  config.server.enhanceMiddleware = (metro) => (asked, answer, next) => {
    if (!services.test(asked.url)) return metro(asked, answer, next);
    const { method, url: path, headers } = asked;
    const onward = request({ port, method, path, headers }, (from) => {
      answer.writeHead(from.statusCode, from.headers);
      from.pipe(answer);
    });
    // The company is just starting again, or is switched off.
    onward.on('error', () => answer.destroy());
    asked.pipe(onward);
  };
}

module.exports = config;
