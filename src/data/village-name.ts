/** 云溪 is the stream that runs through it: bridge, market and outskirts are called after that. */
export const VILLAGE = '溪桥村'
