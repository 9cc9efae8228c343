const { CodeGenerator, withMainApplication } = require('expo/config-plugins');

const findsBrokenOnes = `    // A connection can break without a word. Without pings, all requests would go on waiting on it for minutes.
    // Each client is a new one, as its owner changes it. The cache is one for all, as its folder allows no second.
    val httpCache = okhttp3.Cache(java.io.File(cacheDir, "http-cache"), 10L * 1024 * 1024)
    com.facebook.react.modules.network.OkHttpClientProvider.setOkHttpClientFactory {
      com.facebook.react.modules.network.OkHttpClientProvider.createClientBuilder()
        .cache(httpCache)
        .pingInterval(20, java.util.concurrent.TimeUnit.SECONDS)
        .build()
    }`;

module.exports = (config) =>
  withMainApplication(config, (native) => {
    native.modResults.contents = CodeGenerator.mergeContents({
      tag: 'korval-connections',
      src: native.modResults.contents,
      newSrc: findsBrokenOnes,
      anchor: /super\.onCreate\(/,
      offset: 1,
      comment: '    //',
    }).contents;
    return native;
  });
