const { readFileSync } = require('node:fs');
const { dirname, join } = require('node:path');
const { CodeGenerator, withAppDelegate } = require('expo/config-plugins');

const SCROLL_VIEW = 'React/Fabric/Mounting/ComponentViews/ScrollView/RCTScrollViewComponentView.mm';
/** In right-to-left languages, the second of these lines undoes the first: rows start at their end. */
// Seen with react-native 0.88. Needless from 0.89.
const FAULT = /\(props\.contentOffset\);\s+(\/\/.*\s+)?_scrollView\.zoomScale = 1/;

const changesDefaults = `    // Live classes are heard through the loudspeaker (8) or wireless headphones (4), not the earpiece.
    let callSettings = NSSelectorFromString("webRTCConfiguration")
    if let type = NSClassFromString("RTCAudioSessionConfiguration") as? NSObject.Type, type.responds(to: callSettings),
      let settings = type.perform(callSettings)?.takeUnretainedValue() as? NSObject {
      let values: [String: Any] = ["mode": "AVAudioSessionModeVideoChat", "categoryOptions": 12]
      for (key, value) in values where settings.responds(to: NSSelectorFromString(key)) {
        settings.setValue(value, forKey: key)
      }
    }
    // On folding iPhones, the clock and the camera would cover one side of each page. "Disabled" (1) keeps them at its top.
    let sideBar = NSSelectorFromString("preferredVerticalBarBehavior")
    if let method = class_getInstanceMethod(UIViewController.self, sideBar) {
      let disabled: @convention(block) (AnyObject) -> Int = { _ in 1 }
      method_setImplementation(method, imp_implementationWithBlock(unsafeBitCast(disabled, to: AnyObject.self)))
    }
    // React Native keeps the views of closed screens for others. In right-to-left languages, rows would then start at
    // their end, and a field that iOS has filled with a password could take no more letters.
    for name in ["RCTScrollViewComponentView", "RCTTextInputComponentView"] {
      guard let type = NSClassFromString(name) else { continue }
      let isKept: @convention(block) (AnyObject) -> Bool = { _ in false }
      let answer = imp_implementationWithBlock(unsafeBitCast(isKept, to: AnyObject.self))
      class_addMethod(object_getClass(type), NSSelectorFromString("shouldBeRecycled"), answer, "B@:")
    }`;

/** Changes what UIKit and packages do by default. This has to happen before React Native starts. */
module.exports = (config) =>
  withAppDelegate(config, (native) => {
    const source = join(dirname(require.resolve('react-native/package.json')), SCROLL_VIEW);
    if (!FAULT.test(readFileSync(source, 'utf8'))) {
      throw new Error(
        'React Native resets rows rightly: take RCTScrollViewComponentView out of iosDefaults.cjs.',
      );
    }
    native.modResults.contents = CodeGenerator.mergeContents({
      tag: 'korval-defaults',
      src: native.modResults.contents,
      newSrc: changesDefaults,
      anchor: /let delegate = ReactNativeDelegate\(\)/,
      offset: 0,
      comment: '    //',
    }).contents;
    return native;
  });
