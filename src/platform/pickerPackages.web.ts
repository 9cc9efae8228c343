import * as documentPicker from 'expo-document-picker';
import * as imagePicker from 'expo-image-picker';

// Safari opens a file dialog only within the press: by then, the code for it has to be there.
export const loadImagePicker = async () => imagePicker;
export const loadDocumentPicker = async () => documentPicker;
