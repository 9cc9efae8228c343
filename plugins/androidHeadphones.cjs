const { CodeGenerator, withMainApplication } = require('expo/config-plugins');

const tellsTheApp = `    // Headphones were pulled out or have lost their connection: the app pauses its videos.
    val headphonesGone = object : android.content.BroadcastReceiver() {
      override fun onReceive(context: android.content.Context, intent: android.content.Intent) {
        reactHost.currentReactContext?.emitDeviceEvent("headphonesGone")
      }
    }
    registerReceiver(
      headphonesGone,
      android.content.IntentFilter(android.media.AudioManager.ACTION_AUDIO_BECOMING_NOISY)
    )`;

module.exports = (config) =>
  withMainApplication(config, (native) => {
    native.modResults.contents = CodeGenerator.mergeContents({
      tag: 'korval-headphones',
      src: native.modResults.contents,
      newSrc: tellsTheApp,
      anchor: /ApplicationLifecycleDispatcher\.onApplicationCreate\(/,
      offset: 1,
      comment: '    //',
    }).contents;
    return native;
  });
