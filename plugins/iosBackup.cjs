const { CodeGenerator, withAppDelegate } = require('expo/config-plugins');

const leavesOutDocuments = `    // Downloaded modules are in this folder: a few videos would fill people's iCloud storage.
    if var documents = FileManager.default.urls(for: .documentDirectory, in: .userDomainMask).first {
      var values = URLResourceValues()
      values.isExcludedFromBackup = true
      try? documents.setResourceValues(values)
    }`;

module.exports = (config) =>
  withAppDelegate(config, (native) => {
    native.modResults.contents = CodeGenerator.mergeContents({
      tag: 'korval-backup',
      src: native.modResults.contents,
      newSrc: leavesOutDocuments,
      anchor: /let delegate = ReactNativeDelegate\(\)/,
      offset: 0,
      comment: '    //',
    }).contents;
    return native;
  });
