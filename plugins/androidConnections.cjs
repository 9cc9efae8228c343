const { CodeGenerator, withMainApplication } = require('expo/config-plugins');

const findsBrokenOnes = `    // A connection can break without a word. Without pings, all requests would wait on it for minutes.
    // Each owner gets a client of its own, because it changes it. All share one cache: its folder allows no second one.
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
