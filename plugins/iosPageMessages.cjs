const { readFileSync } = require('node:fs');
const { CodeGenerator, withAppDelegate } = require('expo/config-plugins');

/** The line that ends the app when a page sends a message without a value. */
// Seen with react-native-webview 14.0.
const FAULT = '@{@"navigationType": message.body}';

const passesValuesOn = `    // A message without a value would crash the app, and any page can send one, even from a frame within another.
    let hearing = NSSelectorFromString("userContentController:didReceiveScriptMessage:")
    if let method = class_getInstanceMethod(NSClassFromString("RNCWebViewImpl"), hearing) {
      typealias Hear = @convention(c) (AnyObject, Selector, AnyObject, NSObject) -> Void
      let hear = unsafeBitCast(method_getImplementation(method), to: Hear.self)
      let hearValue: @convention(block) (AnyObject, AnyObject, NSObject) -> Void = { view, controller, message in
        if message.value(forKey: "body") != nil {
          hear(view, hearing, controller, message)
        }
      }
      method_setImplementation(method, imp_implementationWithBlock(unsafeBitCast(hearValue, to: AnyObject.self)))
    }`;

module.exports = (config) =>
  withAppDelegate(config, (native) => {
    const source = readFileSync(require.resolve('react-native-webview/apple/RNCWebViewImpl.m'), 'utf8');
    if (!source.includes(FAULT)) {
      throw new Error(`react-native-webview has no "${FAULT}" any more: see if iosPageMessages.cjs can go.`);
    }
    native.modResults.contents = CodeGenerator.mergeContents({
      tag: 'korval-page-messages',
      src: native.modResults.contents,
      newSrc: passesValuesOn,
      anchor: /let delegate = ReactNativeDelegate\(\)/,
      offset: 0,
      comment: '    //',
    }).contents;
    return native;
  });
