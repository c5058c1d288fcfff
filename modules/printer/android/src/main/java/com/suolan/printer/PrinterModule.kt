package com.suolan.printer

import android.annotation.SuppressLint
import android.bluetooth.BluetoothAdapter
import android.bluetooth.BluetoothClass
import android.bluetooth.BluetoothDevice
import android.bluetooth.BluetoothManager
import android.bluetooth.BluetoothSocket
import android.content.BroadcastReceiver
import android.content.Context
import android.content.Intent
import android.content.IntentFilter
import android.graphics.Bitmap
import android.graphics.BitmapFactory
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.io.IOException
import java.util.UUID
import kotlinx.coroutines.CoroutineScope
import kotlinx.coroutines.Dispatchers

/** Bluetooth printers that the phone is paired with, and the pixels of a picture for them. */
// The app asks for the permission before its first call.
@SuppressLint("MissingPermission")
class PrinterModule : Module() {
  private val context: Context
    get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()

  private val adapter: BluetoothAdapter?
    get() = (context.getSystemService(Context.BLUETOOTH_SERVICE) as BluetoothManager?)?.adapter

  @Volatile
  private var socket: BluetoothSocket? = null

  /** A printer that is off or out of paper keeps its caller waiting, and Expo's own queue serves all modules. */
  private val waiting = CoroutineScope(Dispatchers.IO)

  private val pairing = object : BroadcastReceiver() {
    override fun onReceive(context: Context, intent: Intent) {
      val devices = try {
        printers()
      } catch (refused: SecurityException) {
        // Bluetooth can be switched before the user has let the app see its devices.
        return
      }
      sendEvent(PAIRED, mapOf("devices" to devices))
    }
  }

  /** Where the changes are heard while anybody listens. */
  @Volatile
  private var heardIn: Context? = null

  override fun definition() = ModuleDefinition {
    Name("Printer")
    Events(PAIRED)

    OnStartObserving {
      val changes = IntentFilter(BluetoothAdapter.ACTION_STATE_CHANGED)
      changes.addAction(BluetoothDevice.ACTION_BOND_STATE_CHANGED)
      heardIn = context.also { it.registerReceiver(pairing, changes) }
    }
    OnStopObserving { stopHearing() }
    // The app may start anew, after an update, while somebody listens.
    OnDestroy {
      stopHearing()
      disconnect()
    }

    AsyncFunction("printers") { printers() }

    AsyncFunction("connect") { mac: String ->
      disconnect()
      val printer = adapter?.getRemoteDevice(mac) ?: throw IOException("This phone has no Bluetooth")
      // Kept before it connects: a slow printer's answer mustn't take the place of the one chosen after it.
      val next = printer.createRfcommSocketToServiceRecord(SERIAL_PORT).also { socket = it }
      try {
        next.connect()
      } catch (error: IOException) {
        next.close()
        throw error
      }
    }.runOnQueue(waiting)

    AsyncFunction("write") { bytes: ByteArray ->
      val output = socket?.outputStream ?: throw IOException("Not connected")
      output.write(bytes)
      output.flush()
    }.runOnQueue(waiting)

    /** A byte for each pixel, from black to white. */
    AsyncFunction("greys") { path: String, width: Int, height: Int ->
      val picture = BitmapFactory.decodeFile(path) ?: throw IOException("Not a picture")
      val pixels = IntArray(width * height)
      Bitmap.createScaledBitmap(picture, width, height, true).getPixels(pixels, 0, width, 0, 0, width, height)
      ByteArray(pixels.size) { at -> grey(pixels[at]).toByte() }
    }
  }

  private fun stopHearing() {
    heardIn?.unregisterReceiver(pairing)
    heardIn = null
  }

  private fun disconnect() {
    socket?.close()
    socket = null
  }

  private fun printers(): List<Map<String, String>> =
    adapter?.bondedDevices.orEmpty()
      .filter { (it.bluetoothClass?.majorDeviceClass ?: BluetoothClass.Device.Major.UNCATEGORIZED) in PRINTERS }
      .map { mapOf("name" to it.name.orEmpty(), "mac" to it.address) }
}

private const val PAIRED = "getPairedDevices"

private val SERIAL_PORT = UUID.fromString("00001101-0000-1000-8000-00805F9B34FB")

/** Many label printers don't tell what they are. */
private val PRINTERS = setOf(
  BluetoothClass.Device.Major.IMAGING,
  BluetoothClass.Device.Major.UNCATEGORIZED,
  BluetoothClass.Device.Major.MISC,
)

private fun grey(color: Int): Int =
  ((color shr 16 and 0xFF) * 30 + (color shr 8 and 0xFF) * 59 + (color and 0xFF) * 11) / 100
