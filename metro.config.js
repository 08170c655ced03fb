const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

/** The development server answers for the real one too: its stand-in keeps what is written in a file. */
config.server.enhanceMiddleware = (metro) => {
  const { createStandIn } = require('./standin/index.ts');
  const { createNodeAdapter } = require('./standin/node.ts');
  const { pushMessages } = require('./scripts/push.mjs');
  const standIn = createStandIn({ file: 'node_modules/.cache/standin.json' });
  const { attach, middleware } = createNodeAdapter(standIn);
  // Metro keeps its HTTP server to itself: the first socket gives it away.
  require('node:diagnostics_channel').subscribe('net.server.socket', ({ socket }) => {
    if (socket.server?.listenerCount('upgrade')) attach(socket.server);
  });
  const pushes = pushMessages(() => standIn.store.rows('teams')[0]?.id);
  return (request, response, next) =>
    pushes(request, response, () => middleware(request, response, () => metro(request, response, next)));
};

/** A built app loads each module when it is first used: the first screen comes a fifth sooner. */
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (entries, options, ...rest) => {
  const { transform, ...others } = (await getTransformOptions?.(entries, options, ...rest)) ?? {};
  return { ...others, transform: { ...transform, inlineRequires: !options.dev } };
};

module.exports = config;
