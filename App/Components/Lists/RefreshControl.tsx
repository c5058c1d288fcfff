/** Pulling a list down asks for it anew. */
export { RefreshControl } from 'react-native';
