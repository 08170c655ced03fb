module.exports = (api) => {
  const test = api.env('test');
  return {
    presets: ['babel-preset-expo'],
    // Jest's sandbox knows no import() of its own.
    plugins: test ? ['@babel/plugin-transform-dynamic-import'] : [],
  };
};
