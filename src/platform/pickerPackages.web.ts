import * as documentPicker from 'expo-document-picker';
import * as imagePicker from 'expo-image-picker';

// Safari opens a file dialog only during the press: the code that opens it has to be loaded by then.
export const loadImagePicker = async () => imagePicker;
export const loadDocumentPicker = async () => documentPicker;
