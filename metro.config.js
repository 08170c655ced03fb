const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

/** The development server answers for the real one too: its stand-in keeps what is written in a folder. */
config.server.enhanceMiddleware = (metro) => {
  const { createStandIn } = require('./standin/index.ts');
  const { createNodeAdapter } = require('./standin/node.ts');
  const { findPushTarget } = require('./standin/pushTarget.ts');
  const { pushMessages } = require('./scripts/push.mjs');
  const standIn = createStandIn({ folder: '.standin' });
  const { attach, middleware } = createNodeAdapter(standIn);
  // Metro keeps its HTTP server to itself: the first socket gives it away.
  require('node:diagnostics_channel').subscribe('net.server.socket', ({ socket }) => {
    if (socket.server?.listenerCount('upgrade')) attach(socket.server);
  });
  const pushes = pushMessages((type, team) => findPushTarget(standIn, type, team));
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
