import 'expo'; // first: without it import() fails in the browser build
